import { onScopeDispose, shallowRef } from 'vue'
import {
  createRouter,
  createWebHashHistory,
  isNavigationFailure,
  NavigationFailureType,
  type LocationQueryRaw,
  type RouteLocation,
} from 'vue-router'
import { dialogBoxes, errorDialog, refusalText } from './helpers/dialogs'
import { renewOnShow } from './helpers/on-show'
import { loadAllTexts, t } from './i18n'
import { screens, type ScreenRow } from './routes'

export const router = createRouter({
  history: createWebHashHistory(),
  routes: screens.map(({ path, name, screen, props }) => ({
    path,
    name,
    component: screen,
    meta: { props },
  })),
  // A new screen begins at its top; one that the member comes back to stands where it stood.
  scrollBehavior: (to, from, saved) => to.path !== from.path && (saved ?? { top: 0 }),
})

declare module 'vue-router' {
  interface RouteMeta {
    props?: 'params' | 'query'
  }
}

/** Screens that the first texts are enough for. */
const firstScreens = ['splash', 'login']
router.beforeResolve(async (to) => {
  if (!firstScreens.includes(String(to.name))) await loadAllTexts().catch(() => {})
})

type Holder = (to: string) => boolean
const holders = new Set<Holder>()
router.beforeEach((to) => ![...holders].some((holdsBack) => holdsBack(String(to.name))))

/**
 * For a screen that asks before it's left, by whatever way: told the next screen's name, it says whether the member
 * stays for now. Ends with the screen.
 */
export function holdBack(holder: Holder) {
  holders.add(holder)
  onScopeDispose(() => holders.delete(holder))
}

type Params = Record<string, unknown>

/**
 * Parameters that are not part of a row's path travel with one navigation. They wait here under the number that
 * the navigation's history entry carries, and are handed out once: whoever comes back to the entry finds none, unless
 * its row keeps them.
 */
const luggage = new Map<number, Params>()
let lastNumber = 0
const travelled = shallowRef<Params>({})
/** What a screen that is gone back to is opened with this time. */
let brought: Params = {}
/** The number that the current screen was opened under. */
let opening = 0

router.afterEach((_to, _from, failure) => {
  if (failure) return
  opening = Number(history.state?.luggage)
  travelled.value = { ...luggage.get(opening), ...brought }
})

const route = router.currentRoute

const reload = () => location.reload()

/**
 * No screen opens. In a browser its files may be out of reach: the line is down, or a newer version of the app has
 * taken their place.
 */
router.onError((cause, to, from) => {
  // The router does so only while nobody listens.
  console.error(cause)
  const hasGoneOn = from !== route.value
  // The way in has a "Try again" of its own.
  const isWayIn = to.name === 'dashboard' && firstScreens.includes(String(from.name))
  const isTold = dialogBoxes.some(({ okAction }) => okAction === reload)
  if (hasGoneOn || isWayIn || isTold) return
  errorDialog(t('swal.title.oops'), refusalText(), t('common.reload'), reload, t('common.close'))
})

/** Where the member is: the screen's name, every parameter it was opened with, and the query. */
export const place = {
  get name() {
    return route.value.name as string | undefined
  },
  get params(): Params {
    return { ...travelled.value, ...route.value.params }
  },
  get query() {
    return route.value.query
  },
}

/** The props that a screen gets from how it was opened: only those that it declares. */
export function screenProps(declared: object | undefined): Params {
  const rule = route.value.meta.props
  if (!rule || !declared) return {}
  const offered: Params = rule === 'query' ? place.query : place.params
  const names: string[] = Array.isArray(declared) ? declared : Object.keys(declared)
  return Object.fromEntries(names.filter((name) => name in offered).map((name) => [name, offered[name]]))
}

export interface Opening {
  params?: Params
  query?: LocationQueryRaw
}

const findRow = (name: string) => screens.find((row) => row.name === name)

/** The same screen for another record is a new screen. One that keeps its parameters is new each time it's opened. */
export const screenKey = ({ name, path }: Pick<RouteLocation, 'name' | 'path'>) =>
  findRow(String(name))?.keepsParams ? `${path} ${opening}` : path

const isOpenAlready = (failure: unknown) => isNavigationFailure(failure, NavigationFailureType.duplicated)

const paramsInPath = ({ path, fixed }: ScreenRow, params: Params) =>
  Object.fromEntries(
    [...path.matchAll(/:(\w+)/g)].map(([, key = '']) => [
      key,
      String(fixed?.[key] ?? params[key] ?? route.value.params[key] ?? '-'),
    ]),
  )

/** The way back that `returnTo` has begun: what is opened meanwhile waits for its end, and lies on top. */
let returning: Promise<void> | undefined

async function go(kind: 'push' | 'replace', name: string, { params = {}, query }: Opening): Promise<void> {
  if (returning) await returning
  const row = findRow(name)
  // Like any address that no screen has.
  if (!row) return void (await router[kind](`/-/${encodeURIComponent(name)}`))

  const pathParams = paramsInPath(row, params)
  const number = ++lastNumber
  const others = Object.entries(params).filter(([key]) => !(key in pathParams))
  if (others.length > 0) luggage.set(number, Object.fromEntries(others))
  const state = { luggage: number }
  const failure = await router[kind]({ name, params: pathParams, query, state, force: row.keepsParams })
  // It stays, with what came along now.
  if (isOpenAlready(failure)) {
    travelled.value = luggage.get(number) ?? {}
    renewOnShow()
  }
  if (failure || !row.keepsParams) luggage.delete(number)
}

/** Once the first screen has gone by itself, so that nothing opens under it. */
export async function afterSplash() {
  await router.isReady()
  if (place.name !== 'splash') return
  await new Promise<void>((resolve) => {
    const stop = router.afterEach(({ name }, _from, failure) => {
      if (failure || name === 'splash') return
      stop()
      resolve()
    })
  })
}

/** Gets a screen that is about to open, so that it is there at once. */
export const prepare = (name: string) =>
  void findRow(name)
    ?.screen()
    .catch(() => {})

/** Opens a screen by its name. Parameters that its path lacks go along with this one navigation. */
export const open = (name: string, opening: Opening = {}) => go('push', name, opening)
/** The same, in place of the current screen. */
export const replace = (name: string, opening: Opening = {}) => go('replace', name, opening)
/** Opens an address of the app, such as "/parcels?status=received". */
export async function openPath(path: string) {
  if (returning) await returning
  if (isOpenAlready(await router.push(path))) renewOnShow()
}
export const goBack = () => router.back()
/** Past the screen that led here, too. */
export const goBackTwice = () => router.go(-2)

/** What lies behind the current screen, by its place in the history. */
const trail: string[] = []
const position = () => Number(history.state?.position) || 0
router.afterEach((to, _from, failure) => {
  if (failure) return
  trail.length = position()
  trail.push(to.path)
})

/** The names of the screens that lie behind the current one, the nearest first. */
export const screensBehind = () =>
  trail
    .slice(0, position())
    .reverse()
    .map((path) => router.resolve(path).name)

/** Ends with the next move, also when its screen can't be loaded, or the phone never makes it. */
const arrival = () =>
  new Promise<void>((resolve) => {
    const stops = [router.afterEach(end), router.onError(end)]
    const timer = setTimeout(end, 2000)
    function end() {
      clearTimeout(timer)
      stops.forEach((stop) => stop())
      resolve()
    }
  })

/**
 * Shows a screen in place of the current one. Where it lies behind already, it is gone back to: else the way home would
 * lead through it twice, and through what was done since.
 */
export async function returnTo(name: string, opening: Opening = {}): Promise<void> {
  if (returning) await returning
  const { params = {}, query } = opening
  const { path, fullPath } = router.resolve({ name, params: paramsInPath(findRow(name)!, params), query })
  const there = trail.slice(0, position() + 1).lastIndexOf(path)
  if (there < 0 || there === position()) return replace(name, opening)
  brought = params
  returning = arrival()
  router.go(there - position())
  await returning
  returning = undefined
  brought = {}
  // An address holds the query that its screen was first opened with.
  if (query && route.value.fullPath !== fullPath) await replace(name, opening)
}

/** Whether a screen answers at this path. */
export const hasScreen = (path: string) => router.resolve(path).matched.length > 0
