/*
 * Serves a browser script that builds a hidden dialog and takes over window.$crisp as its command
 * channel. Commands that the page queued in an array before the script loaded are replayed after
 * CRISP_READY_TRIGGER has run; later pushes run at once, and unknown commands are ignored.
 */
import { Hono } from 'hono'

/** A plain chat window that stands in for the live-chat widget: it opens and closes on command. */
const script = `(() => {
  const box = document.createElement('div')
  box.id = 'live-chat'
  box.hidden = true
  box.setAttribute('role', 'dialog')
  box.setAttribute('aria-label', 'Live chat')
  box.style.cssText = 'position:fixed;z-index:1500;inset:auto 0 0;height:70%;padding:1.25rem;border-radius:1.25rem 1.25rem 0 0;background:#fff;box-shadow:0 0 2rem #0004'
  const name = document.createElement('p')
  box.append('Hello, how can we help you?', name)
  document.body.append(box)
  const commands = {
    'chat:open': () => (box.hidden = false),
    'chat:close': () => (box.hidden = true),
    'session:reset': () => (name.textContent = ''),
    'user:nickname': ([nickname]) => (name.textContent = nickname),
  }
  const run = ([, command, values]) => commands[command]?.(values)
  const waiting = window.$crisp || []
  window.$crisp = { push: run }
  window.CRISP_READY_TRIGGER?.()
  waiting.forEach(run)
})()`

export const chatCalls = new Hono()
// The script is sent as a raw string, so its JavaScript type has to be named here.
chatCalls.get('/-/chat.js', (c) => c.body(script, 200, { 'Content-Type': 'text/javascript' }))
