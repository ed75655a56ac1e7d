import { router } from '@/navigation'

/** Where the member has typed, or begun to pay. Opened anew, it's another screen. */
let screen: object | undefined

/** Who leaves now would lose something. */
export const beginHere = () => void (screen = router.currentRoute.value)
export const isUnfinished = () => screen === router.currentRoute.value
