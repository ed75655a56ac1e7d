/**
 * Takes away what iOS 15 and web views of 2021 lack. It runs in the page, before the app and without anything from
 * outside: what it needs is inside.
 */
export function growOld() {
  const iterator: object = Object.getPrototypeOf(Object.getPrototypeOf([].values()))
  const newer: [object, string][] = [
    [Array, 'fromAsync'],
    [Array.prototype, 'at findLast findLastIndex toReversed toSorted toSpliced with'],
    [String.prototype, 'at isWellFormed toWellFormed'],
    [Object, 'groupBy hasOwn'],
    [Map, 'groupBy'],
    [
      Set.prototype,
      'union intersection difference symmetricDifference isSubsetOf isSupersetOf isDisjointFrom',
    ],
    [iterator, 'map filter take drop flatMap reduce toArray forEach some every find'],
    [Promise, 'try withResolvers'],
    [URL, 'canParse parse'],
    [AbortSignal, 'abort any timeout'],
    [Crypto.prototype, 'randomUUID'],
  ]
  for (const [owner, names] of newer)
    for (const name of names.split(' ')) delete (owner as Record<string, unknown>)[name]
}
