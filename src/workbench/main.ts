/* Every widget and sheet in its main states, for looking at them. Served in development only. */
import '@/sass/icons.css'
import '@/sass/main.scss'
import { createApp, defineAsyncComponent, type Component } from 'vue'
import { i18n, loadAllTexts, startTranslations } from '@/i18n'
import { router } from '@/navigation'
import '@/phone/browser'
import { pinia } from '@/store'
import Workbench from './Workbench.vue'

const pieces = import.meta.glob<{ default: Component }>('./pieces/*.vue')
const sources = import.meta.glob<string>('./pieces/*.vue', { query: '?raw', import: 'default', eager: true })

/** The widgets and helpers that a piece brings in. */
const parts = (source: string) =>
  [...source.matchAll(/from '@\/(?:(?:components|views)\/(.+?)(?:\/index)?\.vue|helpers\/(.+))'/g)].map(
    ([, widget, helper]) => widget ?? helper!,
  )

const list = Object.entries(pieces).map(([file, load]) => ({
  name: file.replace(/^.*\/|\.vue$/g, ''),
  shows: parts(sources[file]!),
  component: defineAsyncComponent(load),
}))

await startTranslations()
await loadAllTexts()
createApp(Workbench, { pieces: list }).use(pinia).use(i18n).use(router).mount('#app')
