import { nextTick, ref, shallowReactive, useTemplateRef, type Ref } from 'vue'
import { router } from '@/navigation'

export interface SheetOptions {
  /** How dark the screen behind the sheet gets, from 0 to 1. */
  dim?: number
  /** Called from now on whenever the sheet starts to hide, whoever opened it. */
  onHide?: () => void
}

export interface SheetHandle {
  id: string
  /** True for a sheet that a press beside it, the back button and Escape leave open. */
  locked: boolean
  show(options?: SheetOptions): void
  /** Resolves once the sheet is out of sight. */
  hide(): Promise<void>
}

const mounted: SheetHandle[] = []
/** In the order of their opening: the last one is on top. */
const opened = shallowReactive<SheetHandle[]>([])
let openings = 0

function remove(sheet: SheetHandle, from: SheetHandle[]) {
  const index = from.indexOf(sheet)
  if (index >= 0) from.splice(index, 1)
}

export const sheetStack = {
  mount(sheet: SheetHandle) {
    mounted.push(sheet)
  },
  unmount(sheet: SheetHandle) {
    sheetStack.closed(sheet)
    remove(sheet, mounted)
  },
  opened(sheet: SheetHandle) {
    openings++
    opened.push(sheet)
    document.body.classList.add('has-sheet')
  },
  closed(sheet: SheetHandle) {
    remove(sheet, opened)
    if (opened.length === 0) document.body.classList.remove('has-sheet')
  },
  isOnTop: (sheet: SheetHandle) => opened.at(-1) === sheet,
}

/** Of several sheets with the same id the first one counts. */
const find = (id: string) => mounted.find((sheet) => sheet.id === id)

/** Opens a sheet that another part of the screen, or the frame, has mounted. A host uses its own handle. */
export const showSheet = (id: string, options?: SheetOptions) => find(id)?.show(options)
export const hideSheet = async (id: string) => find(id)?.hide()

/**
 * For a component that is a sheet: opens and closes the `<Sheet ref="sheet">` in its template. It exposes both to
 * its host.
 */
export function useSheet() {
  const sheet = useTemplateRef<SheetHandle>('sheet')
  return {
    show: (options?: SheetOptions) => sheet.value?.show(options),
    hide: async () => sheet.value?.hide(),
  }
}

/**
 * For a sheet that shows one record after another, or whatever it needs to know: `open` keeps it, and shows the sheet
 * with it. `name` is the sheet's ref in the template.
 */
export function useRecordSheet<T>(name: string) {
  const sheet = useTemplateRef<Pick<SheetHandle, 'show'>>(name)
  const record = ref() as Ref<T | undefined>
  async function open(shown: T, options?: SheetOptions) {
    record.value = shown
    await nextTick()
    sheet.value?.show(options)
  }
  return { record, open }
}

/**
 * For the way on after an answer: gives what says whether no sheet was opened since, this one again or another. What
 * stands in it then is about something else.
 */
export function untilNextSheet() {
  const before = openings
  return () => openings === before
}

/** The same for sheets and screens: gives what says whether neither was opened since. */
export function untilNextView() {
  const screen = router.currentRoute.value
  const isSameSheet = untilNextSheet()
  return () => screen === router.currentRoute.value && isSameSheet()
}

const longestName = 60

/**
 * For what an answer tells: once the member has opened another sheet or screen since, "It has been added" would be read
 * as being about what stands there. From then on the text names what is meant.
 */
export function naming(name?: string | null) {
  const isSameView = untilNextView()
  const letters = [...String(name ?? '')]
  const shown = letters.length > longestName ? `${letters.slice(0, longestName).join('')}…` : name
  return (text: string) => (isSameView() || !shown ? text : `${text} (${shown})`)
}

export const hasOpenSheet = () => opened.length > 0

/** Closes the top sheet as a press beside it would: a locked one stays. */
export function closeTopSheet() {
  const top = opened.at(-1)
  if (top && !top.locked) void top.hide()
}

export const openSheets = () => [...opened]
/** Those that have gone with their screen meanwhile don't count. */
export const closeSheets = (sheets: SheetHandle[]) =>
  sheets.filter((sheet) => opened.includes(sheet)).forEach((sheet) => void sheet.hide())
export const closeAllSheets = () => closeSheets(openSheets())
