/** A path of the API: each value in it travels as one encoded segment. */
export function path(texts: TemplateStringsArray, ...values: (string | number)[]): string {
  return texts.reduce((whole, text, index) => whole + segment(values[index - 1]!) + text)
}

function segment(value: string | number): string {
  const text = String(value ?? '')
  if (text === '' || text === '.' || text === '..') throw new Error(`no path with the value "${text}"`)
  return encodeURIComponent(text)
}

/** "?name=value&…" for the values that are there; nothing when none is. */
export function query(values: Record<string, string | number | boolean | null | undefined>): string {
  const present = Object.entries(values).filter(
    ([, value]) => value !== undefined && value !== null && value !== '',
  )
  const text = present.map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`).join('&')
  return text && `?${text}`
}
