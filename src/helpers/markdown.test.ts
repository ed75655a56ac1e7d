/*
 * Compares whole strings that `markdownToHTML` gives for small pieces of Markdown, then measures
 * it on long runs of signs. The rules run one after another over the same text, so a change to one
 * can show in the row of another.
 */
import { expect, test } from 'vitest'
import { markdownToHTML } from './markdown'

// Each row holds a name, the Markdown and the exact HTML, odd blanks included: "1. a" gives "<li>
// a</li>", as the rule for numbers takes the digit and the dot but not the blank.
test.each([
  ['headings', '## Title ##', '<h2 id="Title">Title</h2>'],
  ['the smallest heading has no id', '##### Note', '<h5>Note</h5>'],
  ['six signs are none', '###### Note', '###### Note'],
  [
    'a heading with bold words',
    '# The **best** "x"',
    '<h1 id="The **best** &quot;x&quot;">The <b>best</b> "x"</h1>',
  ],
  ['a rule', '---', '<hr>'],
  ['a bold word that begins a line', '***now***', '<b><em>now</em></b>'],
  ['code', 'a ``b`` and `c`', 'a <code>b</code> and <code>c</code>'],
  ['quotes', '> a\n> b', '<blockquote>a\n<br>b</blockquote>'],
  ['double quotes', '>> a\n>> b', '<blockquote><blockquote>a\n<br>b</blockquote></blockquote>'],
  ['an image with a width', '![a](b_c_d.png "width=100")', '<img alt="a" src="b_c_d.png" width=100>'],
  ['a linked image', '[![a](b)](c)', '<a href="c"><img alt="a" src="b"></a>'],
  ['a link whose address has underscores', '[x](http://a/b_c_d)', '<a href="http://a/b_c_d">x</a>'],
  ['a link with a title', '[x](/a "b")', '<a href="/a" title="b">x</a>'],
  ['an address alone', '<https://a> [b]()', '<a href="https://a">https://a</a> <a href="b">b</a>'],
  ['bullets', '* a\n- b\n| c', '<ul><li>a</li>\n<li>b</li>\n<li>c</li></ul>'],
  ['numbers', '1. a\n2. b', '<ol><li> a</li>\n<li> b</li></ol>'],
  ['two digits are no item', '10. a', '10. a'],
  ['amounts keep their number', '2.5 kg\n\n5 pieces', '2.5 kg\n<p>\n<ol start="5"><li>pieces</li></ol>'],
  [
    'emphasis',
    '**a** *b c* __d__ _e_ ~~f~~ ^^g^^',
    '<b>a</b> <em>b c</em> <u>d</u> <em>e</em> <del>f</del> <ins>g</ins>',
  ],
  ['two bold words in a line', '**a** b **c**', '<b>a</b> b <b>c</b>'],
  ['Chinese between single signs', '*包裹*', '*包裹*'],
  ['a break', 'a  \nb', 'a\n<br>\nb'],
  ['a paragraph', 'a\n \t\nb', 'a\n<p>\nb'],
  ['indented code', 'x\n    a\n\tb', 'x\n<pre><code>a\nb</code></pre>'],
  ['escaped signs', '1\\. \\*a\\*', '1. *a*'],
  ['a fence', 'x\r\n```js\r\n**a**\r\n```\r\ny', 'x<pre><code title="js">**a**</code></pre>\ny'],
  ['HTML of its own', '<a href="/a_b_c">*x*</a>', '<a href="/a_b_c"><em>x</em></a>'],
])('%s', (_, markdown, html) => {
  expect(markdownToHTML(markdown)).toBe(html)
})

// A machine that is busy for a moment says nothing about the texts.
test('no text takes long, however odd', { retry: 2 }, () => {
  // Mostly beginnings that are never closed: a pattern that searches to the end of the text from
  // each of them would take time by the square of its length.
  const signs = [
    '[',
    '![',
    '[x](',
    '[x](a "',
    '<a',
    '*',
    '* ',
    '**a',
    '_',
    '`',
    ' ',
    '#',
    '# ',
    '\n',
    '\n~~~',
    '\n~~~ ',
    '\n>> ',
    'pre>',
    '~~',
    '\n ',
    '1. ',
    '\\',
  ]
  const start = performance.now()
  for (const sign of signs) {
    // `repeat` drops the fraction: a sign of 7 characters comes 14,285 times.
    markdownToHTML(sign.repeat(100_000 / sign.length))
    // Here the run lies between two lines, so blanks and breaks are not at the edge of the text.
    markdownToHTML(`a\n${sign.repeat(100_000 / sign.length)}\nz`)
  }
  // One limit for all 44 texts. At 100,000 characters, work by the square would mean some ten
  // thousand million steps for a single text.
  expect(performance.now() - start).toBeLessThan(3000)
})
