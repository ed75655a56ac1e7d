/*
 * Turns the member's choice of channel into an action: the live chat within the app, or an address
 * handed to the phone. A call is placed only while customer service is open; at other hours a
 * dialog offers WhatsApp instead, and a yes comes back through the same function.
 */
import { t } from '@/i18n'
import { openOutside } from '@/phone/outside'
import { settings } from '@/settings'
import { isOnline } from './customer-service'
import { errorDialog } from './dialogs'
import { openLiveChat } from './live-chat'

export type Channel = 'crisp' | 'whatsapp' | 'messenger' | 'call'

/**
 * A failure to open ends here, so callers have nothing to wait for or catch.
 */
const openLink = (address: string) => void openOutside(address).catch(() => {})

/** Rings the service, whatever the hour. */
export const callHotline = () => openLink(`tel://${settings.contact.careline.replace(/[^\d+]/g, '')}`)

/** Reaches customer service by the way that the member has chosen. */
export function openChannel(channel: Channel): void {
  if (channel === 'crisp') openLiveChat()
  else if (channel !== 'call') openLink(`https://${settings.shortLinkDomain}/${channel}`)
  else if (isOnline()) callHotline()
  else
    errorDialog(
      t('swal.title.alert'),
      t('swal.text.cs_offline'),
      t('common.confirm'),
      () => openChannel('whatsapp'),
      t('common.cancel'),
    )
}
