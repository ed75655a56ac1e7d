import type { ContactsPlugin } from '@capacitor-community/contacts'
import { phonePlugin } from './bridge'

const Contacts = phonePlugin<ContactsPlugin>('Contacts')

/** The contact that the member picks, with its first number. */
export async function pickContact() {
  const { contact } = await Contacts.pickContact({ projection: { name: true, phones: true } })
  return { name: contact.name?.given, phone: contact.phones?.[0]?.number }
}
