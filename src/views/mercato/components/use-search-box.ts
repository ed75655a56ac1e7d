import { ref, watch } from 'vue'
import { $http } from '@/api/client'
import { query } from '@/api/path'
import { errorDialog, tellFailure, tellReason } from '@/helpers/dialogs'
import { hasOpenSheet, untilNextSheet } from '@/helpers/sheets'
import { useLatest } from '@/helpers/while-here'
import { lazyTrans, t } from '@/i18n'
import { readShopLink } from '@/records/shop-link'
import { named } from '../refusal'

interface Hosted {
  isLinkOnly: () => boolean
  /** Stands in while the text names no platform. */
  source: () => string | undefined
  search: (words: string, source: string) => void
  view: (source: string, source_id: string, text: string) => void
}

/** What a member looks for: words, or the link of a product somewhere in the text. */
export function useSearchBox({ isLinkOnly, source: hostSource, search, view }: Hosted) {
  const latest = useLatest()
  const text = ref('')
  /** The text's own platform, or the one that the member has switched to. */
  const source = ref<string>()
  const source_id = ref<string>()
  const busy = ref(false)
  const sourceInUse = () => source.value || hostSource() || 'taobao'

  function recognise() {
    const link = readShopLink(text.value)
    source.value = link?.source
    source_id.value = link?.source_id
    busy.value = false
  }
  watch(text, recognise, { flush: 'sync' })

  async function submit() {
    const wanted = text.value
    if (!wanted || busy.value) return
    if (source.value && source_id.value) return view(source.value, source_id.value, wanted)
    if (!readShopLink(wanted)) return isLinkOnly() ? refuseWords() : search(wanted, sourceInUse())
    busy.value = true
    const isSameSheet = untilNextSheet()
    try {
      const asked = $http.get<Resolved>(`shops${query({ search: wanted })}`)
      const found = await latest(asked)
      if (text.value === wanted) follow(found, wanted, isSameSheet() || !hasOpenSheet())
    } catch (cause) {
      if (text.value === wanted)
        tellFailure(cause, (refusal) => tellReason(named(refusal, { source: source.value })))
    }
    if (text.value === wanted) busy.value = false
  }

  function follow(found: Resolved, wanted: string, isFree: boolean) {
    // Where no words are searched, nothing else can be done with it.
    if (found.message || (isLinkOnly() && !found.source_id))
      return errorDialog(
        t('swal.title.oops'),
        t('swal.text.url_invalid'),
        t('common.ok'),
        () => (text.value = ''),
      )
    if (!found.source || !found.source_id) return search(wanted, sourceInUse())
    source.value = found.source
    source_id.value = String(found.source_id)
    // A product that was opened meanwhile stays: this one opens with the next press.
    if (isFree) view(found.source, source_id.value, wanted)
  }

  return { text, source, busy, sourceInUse, submit }
}

interface Resolved {
  message?: unknown
  source?: string
  source_id?: string | number
}

const refuseWords = () =>
  errorDialog(
    t('swal.title.oops'),
    lazyTrans(
      '这里只能查找商品链接，请粘贴链接。',
      'Only links are looked up here. Please paste a product link.',
    ),
    t('common.ok'),
  )
