import type { Language } from '@/i18n'
import type { Item } from '@/records/parcel-catalogue'

/** English is searched by words, Chinese by characters: each has to occur somewhere, in any order. */
export function findItems(items: Item[], search: string, language: Language) {
  const terms = search.toLowerCase().split(language === 'en' ? ' ' : /\s*/)
  return items.filter((item) => {
    const texts = [item.name, item.keywords ?? ''].map((text) => text.toLowerCase())
    return terms.every((term) => texts.some((text) => text.includes(term)))
  })
}
