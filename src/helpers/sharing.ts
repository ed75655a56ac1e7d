import { share } from '@/phone/outside'

/** Offers a link, after a text where there is one, to the phone's other apps. */
export function socialSharing(link?: string | null, text?: string | null) {
  if (!link) return
  share({
    dialogTitle: 'You can also share to',
    text: text ? `${text}\n\n` : undefined,
    url: link,
  }).catch(() => {})
}

/** Offers a text that holds its link already. */
export const shareText = (text: string) =>
  void share({ dialogTitle: 'You can also share to', text }).catch(() => {})
