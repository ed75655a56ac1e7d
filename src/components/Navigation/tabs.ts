/** A tab's icon: `shape` is filled while the tab is active, `detail` stands out from it, `line` lies beside it. */
export interface Tab {
  /**
   * What the active tab is matched by. The tests pass "dashboard" or "community" for it.
   */
  key: string
  /**
   * A translation key, not the words themselves.
   */
  text: string
  /**
   * An SVG path whose parts are all closed with z, so that it can be filled.
   */
  shape: string
  /**
   * A path for strokes. A step as short as h.01, three times in the community icon, shows as a dot
   * only if the line caps are drawn round or square.
   */
  detail: string
  line?: string
  /**
   * The name of the screen to open. Each tab in the list has either this or `sheet`, not both,
   * though the type would allow it.
   */
  screen?: string
  /**
   * The id under which the sheet is mounted on the sheet stack, so the two have to change
   * together.
   */
  sheet?: string
  /** Once its sheet closes, no tab is the active one. */
  isOnlyWhileOpen?: boolean
}

/**
 * The icons share one scale: their coordinates run from 1.5 to 22.5 and centre on x = 12. A new
 * icon has to keep to that to look the same size as its neighbours.
 */
export const tabs: Tab[] = [
  {
    key: 'dashboard',
    text: 'navigation.home',
    screen: 'dashboard',
    shape:
      'M8.5 11h7A1.5 1.5 0 0 1 17 12.5v6a1.5 1.5 0 0 1-1.5 1.5h-7A1.5 1.5 0 0 1 7 18.5v-6A1.5 1.5 0 0 1 8.5 11zM12 2.8c.45 2 1.1 2.65 3.1 3.1-2 .45-2.65 1.1-3.1 3.1-.45-2-1.1-2.65-3.1-3.1 2-.45 2.65-1.1 3.1-3.1z',
    detail: 'M12 11.5v4',
    line: 'M7 14.5c-3-.3-5-2.3-5.5-6 2.3.1 4.3 1 5.7 2.8M17 14.5c3-.3 5-2.3 5.5-6-2.3.1-4.3 1-5.7 2.8',
  },
  {
    key: 'service',
    text: 'navigation.service',
    sheet: 'serviceModal',
    isOnlyWhileOpen: true,
    shape: 'M12 3.2l8 4.3v9L12 20.8l-8-4.3v-9z',
    detail: 'M4.5 7.8L12 12l7.5-4.2M12 12v8.3',
  },
  {
    key: 'mercato',
    text: 'navigation.mercato',
    sheet: 'mercatoModal',
    shape: 'M5.5 8h13l1 11a1.5 1.5 0 0 1-1.5 1.7H6A1.5 1.5 0 0 1 4.5 19z',
    detail: 'M8.8 11.5a3.2 3.2 0 0 0 6.4 0',
    line: 'M8.8 8V6.4a3.2 3.2 0 0 1 6.4 0V8',
  },
  {
    key: 'community',
    text: 'navigation.community',
    screen: 'community',
    shape:
      'M12 4c5 0 9 3.3 9 7.5S17 19 12 19c-.9 0-1.8-.1-2.6-.3L5 20.5l.8-3.5C4 15.6 3 13.7 3 11.5 3 7.3 7 4 12 4z',
    detail: 'M8.3 11.5h.01M12 11.5h.01M15.7 11.5h.01',
  },
  {
    key: 'ticket',
    text: 'navigation.support',
    sheet: 'ticketModal',
    isOnlyWhileOpen: true,
    shape:
      'M4 13h2.5A1.5 1.5 0 0 1 8 14.5v2.5a1.5 1.5 0 0 1-1.5 1.5H6A2 2 0 0 1 4 16.5zM20 13h-2.5a1.5 1.5 0 0 0-1.5 1.5v2.5a1.5 1.5 0 0 0 1.5 1.5h.5a2 2 0 0 0 2-2z',
    detail: '',
    line: 'M4 13v-1.5a8 8 0 0 1 16 0V13M18.5 18.5c-.5 1.5-2 2.3-5 2.3',
  },
  {
    key: 'profile',
    text: 'navigation.profile',
    screen: 'profile',
    shape: 'M12 3a9 9 0 1 0 0 18 9 9 0 0 0 0-18z',
    detail: 'M12 7.2a2.8 2.8 0 1 0 0 5.6 2.8 2.8 0 0 0 0-5.6zM6.7 18.2c1-2 2.9-3 5.3-3s4.3 1 5.3 3',
  },
]
