/** Dice that fall the same way for the same seed, so that made-up data is the same after every start. */
export function dice(seed: number) {
  let state = seed
  const next = () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
  /** Both ends included. */
  const whole = (from: number, to: number) => from + Math.floor(next() * (to - from + 1))
  return {
    whole,
    pick: <One>(list: readonly One[]) => list[whole(0, list.length - 1)]!,
    digits: (count: number) => Array.from({ length: count }, () => whole(0, 9)).join(''),
  }
}

export type Dice = ReturnType<typeof dice>
