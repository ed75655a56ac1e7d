import { phonePlugin } from './bridge'

export interface ScannerPlugin {
  /** `text` is absent when the member cancels. */
  scan(options: {
    prompt: string
    formats: string
    orientation: 'portrait'
    resultDisplayDuration: number
  }): Promise<{ text?: string }>
}

const Scanner = phonePlugin<ScannerPlugin>('Scanner')

/** Reads a QR code or a Code 128 barcode; nothing comes back from a cancelled scan. */
export const scanCode = async (prompt: string) =>
  (
    await Scanner.scan({
      prompt,
      formats: 'QR_CODE,CODE_128',
      orientation: 'portrait',
      resultDisplayDuration: 0,
    })
  ).text
