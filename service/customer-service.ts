/*
 * Answers the help page of a signed-in member with fixed data: a notice in the caller's language,
 * two lists of agents and an unread count. Both lists come from one array, so a change to an agent
 * shows in both.
 */
import { Hono } from 'hono'
import { say, signedIn } from './state'

const agents = [
  { avatar: '', nickname: 'Yvonne', full_name: 'Yvonne Teoh', online_status: 1 },
  { avatar: '', nickname: 'Hafiz', full_name: 'Hafiz Osman', online_status: 1 },
  { avatar: '', nickname: '小雯', full_name: 'Lim Siew Wen', online_status: 0 },
]

export const customerServiceCalls = new Hono()
// Has to stand above the routes, because Hono runs middleware and handlers in the order they were
// registered.
customerServiceCalls.use(signedIn)

/** What members should know before they write. */
customerServiceCalls.get('/', (c) =>
  c.json({
    notification_bars: [
      {
        color: 'info',
        name: say(c, 'Live chat answers within ten minutes today.', '今天在线客服会在十分钟内回复。'),
      },
    ],
  }),
)

customerServiceCalls.get('/get-extension-status', (c) => c.json({ extensionStatusList: agents }))
// Leaves out the first agent, so this list holds one agent who is online and one who is not.
customerServiceCalls.get('/get-crisp-status', (c) => c.json({ crispStatusList: agents.slice(1) }))
// The path is spelled like this.
customerServiceCalls.get('/get-unread-mesage-count', (c) => c.json({ unread_count: 2 }))
