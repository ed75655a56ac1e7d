import dayjs from 'dayjs'
import relativeTime from 'dayjs/plugin/relativeTime'
import { ref } from 'vue'
import { t } from '@/i18n'

dayjs.extend(relativeTime)

/** A count short enough for a badge; nothing for none. */
export function totalLikes(count: number | string) {
  const number = Number(count)
  if (number >= 1_000_000) return `${(number / 1_000_000).toFixed(1)}M`
  if (number >= 1000) return `${(number / 1000).toFixed(1)}K`
  return number === 0 ? '' : count
}

/** Who lives at an address. */
export const getAddressName = ({ company, name }: { company?: string | null; name: string }) =>
  company ? `${company} ( ${name} )` : name

const hasChineseWords = ref(false)

/** Asked for with the first Chinese date; until they are there the English ones stand in. */
function relativeWords() {
  if (localStorage.getItem('defaultLanguage') !== 'zh') return 'en'
  if (!hasChineseWords.value)
    import('dayjs/locale/zh-cn').then(
      () => (hasChineseWords.value = true),
      () => {},
    )
  return 'zh-cn'
}
// A screen's first dates come later than this.
relativeWords()

/** When something was written, as one would say it: "3 hours ago", "Yesterday 08:05". */
export function date(value?: string | null) {
  const today = dayjs().startOf('day')
  const then = dayjs(value || undefined)
  const daysAgo = today.diff(then.startOf('day'), 'day')

  if (!value || daysAgo < 0) return today.format('YYYY-MM-DD')
  if (daysAgo === 1) return `${t('common.yesterday')} ${then.format('HH:mm')}`
  if (daysAgo <= 5) return then.locale(relativeWords()).fromNow()
  return then.format(then.isSame(today, 'year') ? 'MM-DD HH:mm' : 'YYYY-MM-DD HH:mm')
}

/** Each word with a capital; what stands in capitals stays so. */
export const inCapitals = (name: string) => name.replace(/(^|\s)\p{Ll}/gu, (letter) => letter.toUpperCase())

/** HTML as it reads: its line breaks stay, its tags go. */
export function plainText(html: string) {
  const field = document.createElement('textarea')
  field.innerHTML = html.replace(/<br\s*\/?>/gi, '\n').replace(/<[^>]*(>|$)/g, '')
  return field.value
}

/** "2026-01-31 3:05 PM"; nothing without a date. */
export const dayAndTime = (value?: string | null) => (value ? dayjs(value).format('YYYY-MM-DD h:mm A') : '')
