interface Entry {
  id: number
  name: string
}

/** Provinces with their cities, and some of the cities' areas. */
const tree: [province: string, cities: Record<string, string[]>][] = [
  ['北京市', { 北京市: ['东城区', '西城区', '朝阳区', '海淀区', '丰台区', '通州区'] }],
  ['天津市', { 天津市: ['和平区', '河西区', '南开区', '滨海新区'] }],
  ['上海市', { 上海市: ['黄浦区', '徐汇区', '静安区', '浦东新区', '闵行区', '松江区'] }],
  ['重庆市', { 重庆市: ['渝中区', '江北区', '沙坪坝区', '九龙坡区'] }],
  [
    '广东省',
    {
      广州市: ['越秀区', '天河区', '白云区', '番禺区', '花都区'],
      深圳市: ['福田区', '罗湖区', '南山区', '宝安区', '龙岗区'],
      东莞市: ['虎门镇', '长安镇', '厚街镇', '南城街道'],
      佛山市: ['禅城区', '南海区', '顺德区'],
    },
  ],
  [
    '浙江省',
    {
      杭州市: ['上城区', '西湖区', '滨江区', '萧山区', '余杭区'],
      宁波市: ['海曙区', '江北区', '鄞州区'],
      金华市: ['婺城区', '义乌市', '东阳市'],
    },
  ],
  ['江苏省', { 南京市: ['玄武区', '鼓楼区', '江宁区'], 苏州市: ['姑苏区', '吴中区', '昆山市'] }],
  ['福建省', { 福州市: ['鼓楼区', '台江区', '仓山区'], 厦门市: ['思明区', '湖里区', '集美区'] }],
  ['四川省', { 成都市: ['锦江区', '青羊区', '武侯区', '高新区'] }],
  ['山东省', { 济南市: ['历下区', '市中区'], 青岛市: ['市南区', '崂山区'] }],
]

export const provinces: Entry[] = tree.map(([name], index) => ({ id: index + 1, name }))
const children = new Map<number, Entry[]>()

let lastId = 100
for (const [index, [name, cities]] of tree.entries()) {
  const provinceId = index + 1
  const entries = Object.entries(cities).map(([city, areas]) => {
    // A province that is one city: its areas stand under its own id.
    const entry = { id: city === name ? provinceId : ++lastId, name: city }
    children.set(
      entry.id,
      areas.map((area) => ({ id: ++lastId, name: area })),
    )
    return entry
  })
  if (entries[0]!.id !== provinceId) children.set(provinceId, entries)
}

/** What lies under a province or city; "null" asks for the provinces. */
export const areasUnder = (parent: string) =>
  parent === 'null' ? provinces : (children.get(Number(parent)) ?? [])

/** The ids and names of an area and what it lies in. */
export function findArea(province: string, city: string, area: string) {
  const first = provinces.find(({ name }) => name === province)!
  const second = province === city ? first : areasUnder(String(first.id)).find(({ name }) => name === city)!
  const third = areasUnder(String(second.id)).find(({ name }) => name === area)!
  return [first, second, third]
}
