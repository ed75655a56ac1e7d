import type { PluginListenerHandle } from '@capacitor/core'
import { phonePlugin } from './bridge'

export interface Shortcut {
  id: string
  label: string
  icon: string
}

/** What opened or woke the app on Android and Huawei phones. */
export interface Intent {
  action?: string
  categories?: string[]
  extras?: Record<string, unknown>
}

export interface ShortcutsPlugin {
  /** Whether home-screen shortcuts can be set while the app runs. */
  isSupported(): Promise<{ supported: boolean }>
  set(shortcuts: { shortcuts: Shortcut[] }): Promise<void>
  launchIntent(): Promise<{ intent?: Intent }>
  addListener(event: 'intent', run: (intent: Intent) => void): Promise<PluginListenerHandle>
  /** iOS: a quick action of the app's icon. */
  addListener(event: 'quickAction', run: (action: { type?: string }) => void): Promise<PluginListenerHandle>
}

export const Shortcuts = phonePlugin<ShortcutsPlugin>('Shortcuts')
