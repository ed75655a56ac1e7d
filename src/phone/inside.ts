import { phonePlugin } from './bridge'

export interface InsideBrowserPlugin {
  /** Shows an address over the app, with a button that closes it; "data:" addresses too. */
  open(options: { url: string }): Promise<void>
  close(): Promise<void>
}

const InsideBrowser = phonePlugin<InsideBrowserPlugin>('InsideBrowser')

/** Opens a page over the app, and gives what closes it. */
export async function openInside(url: string): Promise<() => void> {
  if (!/^(https?|data):/.test(new URL(url).protocol)) throw new Error(`Refused to open ${url}`)
  await InsideBrowser.open({ url })
  return () => void InsideBrowser.close().catch(() => {})
}
