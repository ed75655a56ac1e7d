import { createI18n, type LocaleMessageValue, type MessageCompiler, type MessageContext } from 'vue-i18n'
import firstEnglish from 'virtual:texts/en/first'

export type Language = 'en' | 'zh'
const isLanguage = (value: unknown): value is Language => value === 'en' || value === 'zh'

type Texts = Record<string, LocaleMessageValue>

/** Texts know one thing only: `%{name}`. Every other sign in them is plain. */
const messageCompiler: MessageCompiler = (message) => {
  const text = String(message)
  if (!text.includes('%{')) return () => text
  return (context: MessageContext) => {
    const values = context.values as Record<string, unknown>
    if (Object.keys(values).length === 0) return text
    return text.replace(/%\{(\w+)\}/g, (_, name: string) => String(values[name] ?? ''))
  }
}

export const i18n = createI18n({
  legacy: false,
  locale: 'en' as string,
  fallbackLocale: 'en',
  messages: { en: firstEnglish } as Record<string, Texts>,
  messageCompiler,
  missingWarn: false,
  fallbackWarn: false,
  warnHtmlMessage: false,
})

export const { t } = i18n.global
/** The current language. */
export const locale = i18n.global.locale
/** Whether the current language has a text of its own for a key. */
export const exists = (key: string) => i18n.global.te(key, locale.value)

/** The text of a key that the service has made, or else that one: it may know more than the app. */
export const textOr = (key: string, otherwise: string, values: Record<string, unknown> = {}) =>
  exists(key) ? t(key, values) : otherwise

/** The parts of the tables that are not in the app's first script. */
const parts = {
  zhFirst: () => import('virtual:texts/zh/first'),
  zhRest: () => import('virtual:texts/zh/rest'),
  enRest: () => import('virtual:texts/en/rest'),
}
const loaded = new Set<keyof typeof parts>()

async function loadPart(part: keyof typeof parts) {
  if (loaded.has(part)) return
  const texts = (await parts[part]()).default
  if (loaded.has(part)) return
  loaded.add(part)
  i18n.global.mergeLocaleMessage(part.slice(0, 2), texts)
}

/** Set once a screen needed more than the first texts. */
let needsAll = false

async function loadTexts(language: string) {
  const wanted: (keyof typeof parts)[] = language === 'zh' ? ['zhFirst'] : []
  // English stands in for what the Chinese table lacks.
  if (needsAll) wanted.push('enRest', ...(language === 'zh' ? (['zhRest'] as const) : []))
  await Promise.all(wanted.map(loadPart))
}

/** Every text of the current language: each screen after the sign-in waits for them once. */
export async function loadAllTexts() {
  needsAll = true
  await loadTexts(locale.value)
}

function startLanguage(): string {
  return localStorage.getItem('defaultLanguage') || (navigator.language.startsWith('zh') ? 'zh' : 'en')
}

/** The run's first language; its first texts are there before the first screen. */
export async function startTranslations() {
  const language = startLanguage()
  await loadTexts(language).catch(() => {})
  showIn(language)
}

function showIn(language: string) {
  locale.value = language
  document.documentElement.lang = language === 'zh' ? 'zh-Hans' : 'en'
}

/** Gets the texts of both languages, so that a change needs no line. */
export const prepareLanguages = () =>
  Promise.all(Object.values(parts).map((load) => load())).then(
    () => {},
    () => {},
  )

let lastWish = ''

/** Makes a language the app's and remembers it. Any other value than "en" and "zh" changes nothing. */
export async function useLanguage(language: unknown) {
  if (!isLanguage(language)) return
  localStorage.setItem('defaultLanguage', language)
  lastWish = language
  await loadTexts(language).catch(() => {})
  if (lastWish === language) showIn(language)
}

/** One of two texts written where they are needed. */
export const lazyTrans = (chinese: string, english: string) => (locale.value === 'zh' ? chinese : english)
