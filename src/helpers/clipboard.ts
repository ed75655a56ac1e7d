import { ref } from 'vue'
import { $http } from '@/api/client'
import { t } from '@/i18n'
import { readClipboard, writeClipboard } from '@/phone/clipboard'
import { $platform } from '@/phone/device'
import type { MarketplaceItem } from '@/records/marketplace-item'
import { store } from '@/store'
import { dialogBoxes, errorDialog } from './dialogs'
import { hideSheet, showSheet } from './sheets'

const MARK_SHOWN = 2000

const copied = ref<string[]>([])

type Copyable = string | number | null | undefined

/** Whether this value was copied a moment ago: its copy icon is solid then. */
export const isCopied = (value: Copyable) => copied.value.includes(String(value))

function mark(value: string) {
  copied.value.push(value)
  store.setIsCopy(true)
  setTimeout(unmark, MARK_SHOWN, value)
}

function unmark(value: string) {
  copied.value = copied.value.filter((other) => other !== value)
  store.setIsCopy(false)
}

/** Puts a value on the clipboard, of a list its first, and says so for two seconds. */
export function copy(value: Copyable | Copyable[]) {
  const wanted = String((Array.isArray(value) ? value[0] : value) ?? '')
  // Addresses are put together from fields that may be missing.
  const text = wanted.replaceAll('null', '').replace(/\s{2,}/g, ' ')
  if (!text.trim()) return
  mark(wanted)
  writeClipboard(text).catch(() => unmark(wanted))
}

const itemSheet = 'taobaoItemDetailModal'

/** What the shopping apps share: "【title】https://…", or a code of capital letters and digits. */
const isProductShare = (text: string) => /^(【.+】https?:\/\/.+|[A-Z]+[0-9]+)$/.test(text.replace(/\s/g, ''))

/** Shows the marketplace item whose link the member has copied in another app. */
export async function checkIsCashbackLink(): Promise<void> {
  const link = await readClipboard().catch(() => '')
  if (!link) return
  if ($platform === 'android') {
    if (!isProductShare(link)) return
    if (localStorage.getItem('allowPaste') === null) return askForClipboard()
  }

  const answer = await $http
    .post<{ item?: MarketplaceItem; link: string }>('cashbacks/check', { link }, { isRepeatable: true })
    .catch(() => undefined)
  if (!answer?.item) return
  store.setTbItem(answer.item)
  store.setTbLink(answer.link)
  // The first item brings the sheet along; a later one opens it anew.
  await hideSheet(itemSheet)
  showSheet(itemSheet)
  // The same text must not open it again.
  await writeClipboard('').catch(() => {})
}

function askForClipboard() {
  const question = t('common.paste_reminder')
  // Each return to the app asks; one open question is enough.
  if (!store.promptPaste || dialogBoxes.some(({ body }) => body === question)) return
  errorDialog(
    t('common.system_reminder'),
    question,
    t('common.allow'),
    () => {
      localStorage.setItem('allowPaste', 'true')
      void checkIsCashbackLink()
    },
    t('common.no_allow'),
    () => store.setPromptPaste(false),
  )
}
