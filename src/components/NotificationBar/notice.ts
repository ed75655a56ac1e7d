/** A notice as the service sends it: a picture, or else a short text in a colour. */
export interface Notice {
  image?: string | null
  /** Where it leads; "#" is nowhere. */
  button_url?: string | null
  color?: string | null
  name?: string | null
}
