/** What ends a hashtag, beside the next one. */
const ends = /[\s,，。、！？；：“”‘’（）《》【】…]/
const tags = new RegExp(`#([^#${ends.source.slice(1, -1)}]*)`, 'g')

const longest = 30

/** The words with a "#" before them. */
export const hashtagsIn = (text: string) => [...text.matchAll(tags)].map(([, tag]) => tag!).filter(Boolean)

/** The tag at the text's end that is still being typed, perhaps an empty one; nothing when there is none. */
export function typedTag(text: string): string | undefined {
  const word = text.split(ends).at(-1)!
  return word.includes('#') ? word.slice(word.lastIndexOf('#') + 1) : undefined
}

/** Each tag keeps its first letters; the text around it stays. */
export const cutTags = (text: string) =>
  text.replace(tags, (_, tag: string) => `#${[...tag].slice(0, longest).join('')}`)

/** A tag as it is kept: letters, digits and Chinese characters, each Latin word with a capital. */
const cleaned = (keyword: string) =>
  keyword
    .replace(/[^A-Za-z0-9\u4e00-\u9fa5]/g, '')
    .slice(0, longest)
    .replace(/[A-Za-z0-9]+/g, (run) => run[0]!.toUpperCase() + run.slice(1))

/** The text with the chosen keyword in place of the tag that was being typed. */
export const withKeyword = (text: string, keyword: string) =>
  `${text.slice(0, text.lastIndexOf('#'))}#${cleaned(keyword)} `
