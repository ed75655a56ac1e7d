/*
 * Serves one HTML page in the place of a marketplace's order list, meant to sit in a frame. The
 * orders are built once, when the module loads, and written into the page's script. Page and
 * parent then talk by messages: the page reports its order numbers, an order to add or a wish to
 * close, and the parent sends back a call to updateOrdersStatus or backToList as text.
 */
import { Hono } from 'hono'
import { goods } from '../parcels/goods'

/**
 * The first number picks the goods, wrapping round at the end of the list, while index picks
 * seller, tracking numbers and quantity. For index 1 that gives order 8817300000052, quantity 2
 * and two tracking numbers.
 */
const orders = [0, 6, 11, 15].map((nth, index) => {
  const { name, price, attributes, image } = goods[nth % goods.length]!
  return {
    order_id: `881${String(7_300_000_021 + index * 31)}`,
    seller_name: ['云上女装', '小熊数码专营店', '木叶生活旗舰店', '匠心家居工厂店'][index],
    items: [
      { name, image, price: price.toFixed(2), quantity: 1 + (index % 2), attributes, website: 'taobao' },
    ],
    // The second comes in two parcels; the last has not been sent yet.
    track_nos: [['SF7730001182040'], ['YT7730001182041', 'YT7730001182042'], ['JT7730001182043'], []][index],
  }
})

/** In the place of the marketplace's order list, and of the scripts that the service adds to it. */
const script = `
const orders = ${JSON.stringify(orders).replaceAll('<', '\\u003c')}
const say = (message) => parent.postMessage(message, '*')
const list = document.querySelector('main')
function backToList() {
  document.querySelector('[role=status]').textContent = '卖家还没有发货，请稍后再试。'
}
function updateOrdersStatus(result) {
  for (const button of list.querySelectorAll('button'))
    if (result[button.dataset.id]) button.textContent = '已导入'
}
for (const order of orders) {
  const card = document.createElement('article')
  const button = Object.assign(document.createElement('button'), { textContent: '添加包裹' })
  button.dataset.id = order.order_id
  button.onclick = () => say({ type: 'add_parcel', order })
  card.append(order.seller_name, document.createElement('br'), order.items[0].name, button)
  list.append(card)
}
document.querySelector('header button').onclick = () => say({ type: 'close' })
addEventListener('message', ({ source, data }) => {
  if (source === parent && /^(updateOrdersStatus|backToList)\\(/.test(data?.run)) (0, eval)(data.run)
})
say({ type: 'taobao_orders', oids: orders.map(({ order_id }) => order_id) })`

/**
 * The script stands last because it looks up the header button and main as it runs, and would find
 * neither if it came first. Its order data has "<" escaped, since a closing script tag within a
 * name would end the script early. The calls sent by the parent go through an indirect eval, which
 * runs in the global scope where the script's functions are found.
 */
const page = `<!doctype html><html lang="zh"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>我的订单</title><style>
body{margin:0;background:#f4f4f4;font:16px/1.5 system-ui,sans-serif}
header{display:flex;justify-content:space-between;align-items:center;padding:.5rem 1rem;background:#fff;font-weight:600}
article{margin:.75rem;padding:1rem;border-radius:.75rem;background:#fff}
button{min-height:44px;padding:0 1rem;border:0;border-radius:.5rem;background:#ffe4d6;color:#a33a00;font:inherit}
article button{display:block;margin:.75rem 0 0 auto}
p{margin:0 1rem;color:#a33a00}</style>
<header>我的订单 <button>关闭</button></header><p role="status"></p><main></main><script>${script}</script></html>`

export const marketplacePage = new Hono()
marketplacePage.get('/-/marketplace', (c) => c.html(page))
