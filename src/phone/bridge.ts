import { Capacitor, registerPlugin } from '@capacitor/core'
import type { BrowserPlugins } from './browser'

/** False in a browser on a desk. */
export const isPhone = Capacitor.isNativePlatform()

/** A plugin of the phone. In a browser its browser version answers, which `window.phone` drives. */
export function phonePlugin<Plugin extends object>(name: keyof BrowserPlugins): Plugin {
  return registerPlugin<Plugin>(name, {
    web: async () => (await import('./browser')).plugins[name],
  })
}
