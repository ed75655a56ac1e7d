type Key = string | number

/** How high the rows of a long list were drawn. Whoever keeps it can show the list again as long as it was. */
export class RowHeights {
  private readonly drawn = new Map<Key, number>()
  private usual = 0

  /** Tells whether the height is news. */
  learn(key: Key, height: number) {
    const isNew = this.drawn.get(key) !== height
    if (isNew) this.drawn.set(key, height)
    return isNew
  }

  of = (key: Key) => this.drawn.get(key) ?? this.guess()

  /** Settled with the first rows: a changing guess would move what the member looks at. */
  private guess() {
    if (!this.usual && this.drawn.size > 0)
      this.usual = [...this.drawn.values()].reduce((sum, height) => sum + height) / this.drawn.size
    return this.usual || 200
  }
}
