import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { Plugin as PostcssPlugin } from 'postcss'
import subsetFont from 'subset-font'
import type { Plugin } from 'vite'

const sources = fileURLToPath(new URL('../src', import.meta.url))

/** Every icon class written out in the sources. */
function usedIcons(): Set<string> {
  const files = readdirSync(sources, { recursive: true, encoding: 'utf8' }).filter((file) =>
    /\.(vue|ts)$/.test(file),
  )
  return new Set(
    files.flatMap((file) => readFileSync(join(sources, file), 'utf8').match(/\bfa-[a-z0-9-]+/g) ?? []),
  )
}

/**
 * The icon font holds thousands of icons: a build keeps those that the app shows, in its style sheet and in its
 * font files.
 */
export function usedIconsOnly(): Plugin {
  const used = usedIcons()
  let letters = ''

  const dropUnusedRules: PostcssPlugin = {
    postcssPlugin: 'used-icons',
    Rule(rule) {
      let letter: string | undefined
      rule.walkDecls('--fa', (declaration) => void (letter = declaration.value))
      if (letter === undefined) return
      // A rule of the app's own names an icon beside other things.
      const isUsed = rule.selectors.some(
        (selector) => !selector.startsWith('.fa-') || used.has(selector.slice(1)),
      )
      if (isUsed) letters += readLetter(letter)
      else rule.remove()
    },
  }

  return {
    name: 'used-icons',
    apply: 'build',
    config: () => ({ css: { postcss: { plugins: [dropUnusedRules] } } }),
    async generateBundle(_options, bundle) {
      for (const file of Object.values(bundle)) {
        if (file.type !== 'asset' || !/fa-.*\.woff2$/.test(file.fileName)) continue
        file.source = await subsetFont(Buffer.from(file.source), letters || ' ', { targetFormat: 'woff2' })
      }
    },
  }
}

/** What a CSS string such as "\f055" or "\+" stands for. */
const readLetter = (value: string) =>
  value
    .replace(/^["']|["']$/g, '')
    .replace(/\\([0-9a-f]{1,6})\s?|\\(.)/gi, (_, code: string, plain: string) =>
      code ? String.fromCodePoint(parseInt(code, 16)) : plain,
    )
