/** One tile of a quick-launch sheet. */
export interface Shortcut {
  label: string
  /** An icon's classes, or a picture ("static/…"). */
  icon: string
  /** The screen that it opens. */
  screen: string
  count?: number
}
