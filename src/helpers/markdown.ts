/**
 * The service's Markdown, which has habits of its own. Rules run one after the other, each over the whole text; every
 * one of them takes time in proportion to the text, since the texts come from outside.
 */
type Rule = [sign: RegExp, result: string | ((...found: string[]) => string)]

const fence = (sign: string): Rule => [
  new RegExp(`\\n${sign}([^\\n]*)\\n([^]*?)\\n${sign}`, 'g'),
  (_, info, code) => `<pre><code title="${info.trimStart()}">${code}</code></pre>`,
]

const address = String.raw`\(([^()"\n]*)(?: "([^"\n]*)")?\)`
const image = new RegExp(String.raw`!\[([^[\]\n]*)\]${address}`, 'g')
const link = new RegExp(String.raw`\[([^[\]\n]*)\]${address}`, 'g')

const lists: Rule[] = [
  [/^[*+\-|][ .|](.*)$/gm, '<ul><li>$1</li></ul>'],
  [/<\/ul>\n<ul>/g, '\n'],
  // "2.5 kg" is no second item, and a list that begins with 3 goes on from there.
  [
    /^(\d)(?:[ |]|\.(?!\d))(.*)$/gm,
    (_, number, text) => `<ol${number === '1' ? '' : ` start="${number}"`}><li>${text}</li></ol>`,
  ],
  [/<\/ol>\n<ol[^>]*>/g, '\n'],
]

const emphasis: Rule[] = [
  [/\*\*\*(.+?)\*\*\*/g, '<b><em>$1</em></b>'],
  [/\*\*(.+?)\*\*/g, '<b>$1</b>'],
  [/\*([\w ]+)\*/g, '<em>$1</em>'],
  [/___(.+?)___/g, '<b><em>$1</em></b>'],
  [/__(.+?)__/g, '<u>$1</u>'],
  [/_([\w ]+?)_/g, '<em>$1</em>'],
  [/~~(.+?)~~/g, '<del>$1</del>'],
  [/\^\^(.+?)\^\^/g, '<ins>$1</ins>'],
]

const quotes: Rule[] = [
  [/^>> (.*)$/gm, '<blockquote><blockquote>$1</blockquote></blockquote>'],
  [/<\/blockquote><\/blockquote>\n<blockquote><blockquote>/g, '\n<br>'],
  [/^> (.*)$/gm, '<blockquote>$1</blockquote>'],
  [/<\/blockquote>\n<blockquote>/g, '\n<br>'],
]

const layout: Rule[] = [
  [/^.*$/gm, (line) => (line.endsWith(' ') ? `${line.trimEnd()}\n<br>` : line)],
  [/\n\s*\n/g, '\n<p>\n'],
  [/^(?: {4,10}|\t)(.*)$/gm, '<pre><code>$1</code></pre>'],
  [/<\/code><\/pre>\n<pre><code>/g, '\n'],
  [/\\([`_\\*+\-.()[\]{}])/g, '$1'],
]

const apply = (text: string, rules: Rule[]) =>
  rules.reduce((text, [sign, result]) => text.replace(sign, result as string), text)

export function markdownToHTML(markdown: string): string {
  const text = apply(markdown.replace(/[\uE000\uE001]/g, ''), [[/\r\n/g, '\n'], fence('~~~'), fence('```')])
  return text
    .split('pre>')
    .map((piece) => (piece.endsWith('</') ? `<pre>${piece}pre>` : convert(piece.replace(/<$/, ''))))
    .join('')
    .trim()
}

function convert(piece: string): string {
  // Tags wait aside, so that the signs in an address or a heading's id are not read as Markdown.
  const tags: string[] = []
  const aside = (tag: string) => `\uE000${tags.push(tag) - 1}\uE001`
  const back = (text: string): string => text.replace(/\uE000(\d+)\uE001/g, (_, index) => back(tags[index]!))

  const text = apply(piece, [
    [/<\/?(?!http)[a-z][^<>\n]*>/gi, (tag) => aside(tag)],
    [/^(#{1,5}) (.*)$/gm, (_, signs, line) => heading(signs.length, line, aside)],
    // "***" may also begin a bold word.
    [/^(?!(\*\*\*|___)[^\s*_].*\1)(-{3,}|_{3,}|\*{3,})/gm, '<hr>'],
    [/``(.+?)``/g, '<code>$1</code>'],
    [/`([^`\n]+)`/g, '<code>$1</code>'],
    ...quotes,
    [image, (_, alt, src, width) => aside(`<img alt="${alt}" src="${src}"${width ? ` ${width}` : ''}>`)],
    [link, (_, text, href, title) => anchor(href || text, text, title)],
    [/<(http[^<>\n]*)>/g, (_, href) => anchor(href, href)],
    ...lists,
    ...emphasis,
    ...layout,
  ])
  return back(text)

  function anchor(href: string, text: string, title?: string) {
    return `${aside(`<a href="${href}"${title === undefined ? '' : ` title="${title}"`}>`)}${text}</a>`
  }
}

function heading(level: number, line: string, aside: (tag: string) => string) {
  let end = line.length
  while (end > 0 && ' #'.includes(line[end - 1]!)) end--
  const text = line.slice(0, end)
  const id = text.replace(/\uE000\d+\uE001/g, '').replaceAll('"', '&quot;')
  return `${level === 5 ? '<h5>' : aside(`<h${level} id="${id}">`)}${text}</h${level}>`
}
