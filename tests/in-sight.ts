import type { Locator } from 'playwright-core'

/** Whether nothing lies over the element's upper and lower edge: no header, no bar, no end of the screen. */
export const isInSight = (place: Locator) =>
  place.evaluate((element) => {
    const { left, width, top, bottom } = element.getBoundingClientRect()
    return [top + 4, bottom - 4].every((y) =>
      element.contains(document.elementFromPoint(left + width / 2, y)),
    )
  })
