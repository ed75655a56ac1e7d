import { locale, t } from '@/i18n'
import type { PayForMe } from '@/records/daifu'
import english from '../faq_en.json'
import chinese from '../faq_zh.json'

interface Group {
  title: string
  question: Record<string, string>
}

/** The stored language chooses the questions; answers always follow the app's own. */
export function questions(): Record<string, Group> {
  const language = localStorage.getItem('defaultLanguage')
  const chosen = language === 'zh' || language === 'en' ? language : locale.value
  if (chosen === 'zh') return chinese
  return chosen === 'en' ? english : {}
}

const signs: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' }
const plain = (text = '') => text.replace(/[&<>"']/g, (sign) => signs[sign]!)

/** Whom payment requests go to, each with its label in bold. */
export const computedContacts = ({ contacts = [] }: PayForMe) =>
  contacts
    .map((contact) => {
      const [label, ...others] = contact.split(' ')
      return [`<b>${plain(label)}</b>`, ...others.map(plain)].join(' ')
    })
    .join(t('common.or'))

/** The markup of the texts takes effect; what is put into them stays plain. */
export const answerTo = (question: string, receiver: PayForMe) =>
  t(`alipay.faq.answer.${question}`, {
    contacts: computedContacts(receiver),
    account_bank: plain(receiver.account_bank?.toUpperCase()),
    account_name: plain(receiver.account_name),
    account_number: plain(receiver.account_number),
  })
