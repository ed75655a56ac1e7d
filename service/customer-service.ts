import { Hono } from 'hono'
import { signedIn } from './state'

const agents = [
  { avatar: '', nickname: 'Yvonne', full_name: 'Yvonne Teoh', online_status: 1 },
  { avatar: '', nickname: 'Hafiz', full_name: 'Hafiz Osman', online_status: 1 },
  { avatar: '', nickname: '小雯', full_name: 'Lim Siew Wen', online_status: 0 },
]

export const customerServiceCalls = new Hono()
customerServiceCalls.use(signedIn)

customerServiceCalls.get('/get-extension-status', (c) => c.json({ extensionStatusList: agents }))
customerServiceCalls.get('/get-crisp-status', (c) => c.json({ crispStatusList: agents.slice(1) }))
// The path is spelled like this.
customerServiceCalls.get('/get-unread-mesage-count', (c) => c.json({ unread_count: 2 }))
