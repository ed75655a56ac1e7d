/** Something that the service tells one member. It has no id. */
export interface Notification {
  /** A path of the app, or "/posts/" and a post's id. */
  link?: string | null
  /** A theme colour's name. */
  color?: string | null
  /** An icon's classes. */
  icon?: string | null
  /** HTML, as is the smaller line below it. */
  text?: string | null
  remark?: string | null
  /** Ready to be shown. */
  time?: string | null
}

/** The community post that a notification's link leads to. */
export const postBehind = (link: string) => /\/posts\/([^/]+)/.exec(link)?.[1]
