import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'

/** The groups that the screens up to the sign-in show, and what can happen on them. */
const firstGroups = ['common', 'dialog', 'input', 'login', 'register', 'reset_password', 'auth', 'swal']

const wish = /^virtual:texts\/(en|zh)\/(first|rest)$/

/** Offers a message table in two parts, so that the first screen need not wait for the texts of all others. */
export function splitTexts(): Plugin {
  return {
    name: 'split-texts',
    resolveId: (id) => (wish.test(id) ? `\0${id}` : undefined),
    load(id) {
      const [, language, part] = wish.exec(id.slice(1)) ?? []
      if (!part) return undefined
      const file = fileURLToPath(new URL(`../src/locale/${language}.json`, import.meta.url))
      this.addWatchFile(file)
      const table = Object.entries(JSON.parse(readFileSync(file, 'utf8')) as object)
      const texts = table.filter(([group]) => firstGroups.includes(group) === (part === 'first'))
      // Reading JSON is quicker than running the same as code.
      return `export default JSON.parse(${JSON.stringify(JSON.stringify(Object.fromEntries(texts)))})`
    },
  }
}
