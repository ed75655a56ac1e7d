import { openOutside } from '@/phone/outside'
import { settings } from '@/settings'

const openWith = (address: string, query: Record<string, string>) => {
  const url = new URL(address)
  for (const [name, value] of Object.entries(query)) url.searchParams.set(name, value)
  return openOutside(url.href.replaceAll('+', '%20')).catch(() => {})
}

const mainNumber = settings.contact.whatsapp.split(',')[0]!.replace(/\D/g, '')

/** Opens a chat with customer service outside the app, with a text that is ready to be sent. */
export const writeToCustomerService = (text: string) =>
  openWith(settings.chatSendUrl, { phone: mainNumber, text })

export const mapAddress = (words: string) => `${settings.mapSearchUrl}?q=${encodeURIComponent(words)}`
