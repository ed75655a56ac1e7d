/** One of several things to choose from. */
export interface Option<Value extends string | number = string> {
  value: Value
  text: string
  /** Told below the text, and found by a search too. */
  note?: string | null
}

/** Those in which every word of the search stands. */
export function findOptions<Value extends string | number>(options: Option<Value>[], search: string) {
  const words = search.toLowerCase().split(/\s+/)
  return options.filter(({ text, note }) => {
    const all = `${text} ${note ?? ''}`.toLowerCase()
    return words.every((word) => all.includes(word))
  })
}
