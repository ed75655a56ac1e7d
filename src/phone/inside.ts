import type { PluginListenerHandle } from '@capacitor/core'
import { phonePlugin } from './bridge'

export interface InsideBrowserPlugin {
  /** Shows an address over the app; "data:" addresses too. A bare page has no button that closes it. */
  open(options: { url: string; bare?: boolean }): Promise<void>
  close(): Promise<void>
  /** The page goes on in the background. */
  hide(): Promise<void>
  show(): Promise<void>
  /** Runs a piece of script in the page, or a whole file of it. */
  run(options: { script: string }): Promise<void>
  runFile(options: { address: string }): Promise<void>
  addListener(
    event: 'loadStart' | 'loadStop',
    listener: (event: { url: string }) => void,
  ): Promise<PluginListenerHandle>
  addListener(event: 'message', listener: (event: { data: unknown }) => void): Promise<PluginListenerHandle>
  addListener(event: 'exit', listener: () => void): Promise<PluginListenerHandle>
}

/** What a host hears of a page that it works with. */
export interface PageEvents {
  loadStart(address: string): void
  loadStop(address: string): void
  /** Something that a script in the page has posted: it may be anything. */
  message(data: unknown): void
  /** The page is gone, whoever closed it. */
  exit(): void
}

const InsideBrowser = phonePlugin<InsideBrowserPlugin>('InsideBrowser')

/** Opens a page over the app, and gives what closes it. One that is listened to has no button of its own. */
export async function openInside(url: string, events?: PageEvents): Promise<() => void> {
  if (!/^(https?|data):/.test(new URL(url).protocol)) throw new Error(`Refused to open ${url}`)
  const listeners = events ? await listen(events) : []
  try {
    await InsideBrowser.open(events ? { url, bare: true } : { url })
  } catch (cause) {
    listeners.forEach((listener) => void listener.remove())
    throw cause
  }
  return () => void InsideBrowser.close().catch(() => {})
}

async function listen({ loadStart, loadStop, message, exit }: PageEvents) {
  const listeners: PluginListenerHandle[] = await Promise.all([
    InsideBrowser.addListener('loadStart', ({ url }) => loadStart(url)),
    InsideBrowser.addListener('loadStop', ({ url }) => loadStop(url)),
    InsideBrowser.addListener('message', ({ data }) => message(data)),
    InsideBrowser.addListener('exit', () => {
      listeners.forEach((listener) => void listener.remove())
      exit()
    }),
  ])
  return listeners
}

/** What can be done with the page that is open. One that has just gone needs nothing any more. */
export const insidePage = {
  show: () => void InsideBrowser.show().catch(() => {}),
  hide: () => void InsideBrowser.hide().catch(() => {}),
  run: (script: string) => void InsideBrowser.run({ script }).catch(() => {}),
  runFile: (address: string) => void InsideBrowser.runFile({ address }).catch(() => {}),
}
