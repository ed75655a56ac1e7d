import type { PluginListenerHandle } from '@capacitor/core'
import { phonePlugin } from './bridge'

export type PushPayload = Record<string, unknown>

export interface PushPlugin {
  /** The member tapped a notification. */
  addListener(event: 'opened', run: (payload: PushPayload) => void): Promise<PluginListenerHandle>
}

export const Push = phonePlugin<PushPlugin>('Push')
