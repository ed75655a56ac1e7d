import type { Plugin } from 'postcss'

/**
 * Older web views drop a declaration with a word that they don't know. A new unit goes by a variable, which the style
 * sheet sets to the nearest unit that they know, and "end" by the name that it always had in a flex box.
 */
export const olderWebViews: Plugin = {
  postcssPlugin: 'older-web-views',
  Declaration(declaration) {
    const { prop, value } = declaration
    if (/^(align|justify)-/.test(prop)) declaration.value = value.replace(/^end$/, 'flex-end')
    else if (!/^--(dvh|cqi)$/.test(prop))
      declaration.value = value.replace(/(-?[\d.]+)(dvh|cqi)\b/g, 'calc($1 * var(--$2))')
  },
}
