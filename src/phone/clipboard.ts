/*
 * Text goes in and out of the clipboard through one plugin, while a second tells which kinds of
 * content are there. Both questions unwrap the plugin's answer to its bare value.
 */
import type { ClipboardPlugin } from '@capacitor/clipboard'
import { phonePlugin } from './bridge'

export interface ClipboardPatternsPlugin {
  /** iOS: which kinds of content the clipboard holds, told without reading it. */
  detect(): Promise<{ patterns: string[] | boolean }>
}

const Clipboard = phonePlugin<ClipboardPlugin>('Clipboard')
const ClipboardPatterns = phonePlugin<ClipboardPatternsPlugin>('ClipboardPatterns')

export const readClipboard = async () => (await Clipboard.read()).value
export const writeClipboard = (text: string) => Clipboard.write({ string: text })
export const clipboardPatterns = async () => (await ClipboardPatterns.detect()).patterns
