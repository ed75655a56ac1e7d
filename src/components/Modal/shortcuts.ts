/** One tile of a quick-launch sheet. */
export interface Shortcut {
  label: string
  /** An icon's classes, or a picture ("static/…"). */
  icon: string
  /** The screen that it opens. */
  screen: string
  /** What the screen is opened with. */
  params?: Record<string, unknown>
  count?: number
}
