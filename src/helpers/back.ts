import { goBack, place } from '@/navigation'
import { $platform, exitApp } from '@/phone/device'
import { store } from '@/store'
import { closeLiveChat } from './live-chat'
import { closeTopSheet, hasOpenSheet } from './sheets'

/** Screens that nothing lies behind. */
const lastScreens = ['dashboard', 'login', 'recover']

/** The one back rule: for the phone's back button and for the swipe on iOS. */
export function onBack() {
  if (hasOpenSheet()) closeTopSheet()
  else if (store.isOpenScanner) store.setIsOpenScanner(false)
  else if (store.isOpenCrisp) closeLiveChat()
  else if (store.isOpenCountParcel) store.setIsOpenCountParcel(false)
  else if (lastScreens.includes(place.name ?? '')) void exitApp()
  else goBack()
}

/** Other phones have a back button. */
export const SwipeGoBack = () => {
  if ($platform === 'ios') onBack()
}
