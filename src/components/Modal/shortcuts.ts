/** One tile of a quick-launch sheet. */
export interface Shortcut {
  label: string
  /** An icon's classes, or a picture ("static/…"). */
  icon: string
  /** The screen that it opens, */
  screen?: string
  /** with these parameters, */
  params?: Record<string, unknown>
  /** or what it does instead. */
  run?: () => unknown
  count?: number
  /** A dot tells whether somebody answers there now. */
  status?: 'online' | 'offline'
}
