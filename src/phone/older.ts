/*
 * What the app and its libraries use and phones without updates lack: iOS 15, and web views of 2021. It is there before
 * everything else runs. What isn't here, the lint keeps out.
 */
function at(this: ArrayLike<unknown>, index: number) {
  const nth = Math.trunc(index) || 0
  return this[nth < 0 ? this.length + nth : nth]
}

function findLast(this: unknown[], test: (value: unknown, index: number, all: unknown[]) => unknown) {
  for (let nth = this.length - 1; nth >= 0; nth--) if (test(this[nth], nth, this)) return this[nth]
  return undefined
}

const hasOwn = (owner: object, key: PropertyKey) => Object.prototype.hasOwnProperty.call(owner, key)

function canParse(address: string, base?: string) {
  try {
    return Boolean(new URL(address, base))
  } catch {
    return false
  }
}

function timeout(time: number) {
  const abort = new AbortController()
  setTimeout(() => abort.abort(), time)
  return abort.signal
}

function any(signals: AbortSignal[]) {
  const abort = new AbortController()
  for (const signal of signals) {
    if (signal.aborted) abort.abort()
    signal.addEventListener('abort', () => abort.abort())
  }
  return abort.signal
}

export const missing: [owner: object, methods: object][] = [
  [Array.prototype, { at, findLast }],
  [String.prototype, { at }],
  [Object, { hasOwn }],
  [URL, { canParse }],
  [AbortSignal, { timeout, any }],
]

for (const [owner, methods] of missing)
  for (const [name, value] of Object.entries(methods))
    // A loop over an array's keys must not meet them.
    if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true })
