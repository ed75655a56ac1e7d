import { nextTick } from 'vue'

/**
 * Leads the member to what the app speaks of, once it is there: to all of it, or to its beginning where the screen is too
 * small. What is in sight stays where it is. How far from the edges it comes to stand is up to the style sheet.
 */
export async function bringIntoView(find: () => Element | null | undefined) {
  await nextTick()
  const element = find()
  if (!element) return
  const edge = element.closest('.action-sheet-body')?.getBoundingClientRect().top ?? 0
  const margin = parseFloat(getComputedStyle(element).scrollMarginTop)
  const beginsAbove = element.getBoundingClientRect().top < edge + margin
  const isStill = matchMedia('(prefers-reduced-motion: reduce)').matches
  element.scrollIntoView({
    block: beginsAbove ? 'start' : 'nearest',
    behavior: isStill ? 'auto' : 'smooth',
  })
}
