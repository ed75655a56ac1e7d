import { store } from '@/store'

declare global {
  interface Window {
    /** The live-chat widget's queue of commands, once the widget was asked for. */
    $crisp?: { push(command: unknown[]): void }
  }
}

export function closeLiveChat() {
  store.setIsOpenCrisp(false)
  window.$crisp?.push(['do', 'chat:close'])
}

/** The chat speaks for a member: it ends with the session. */
export function endLiveChat() {
  if (store.isOpenCrisp) closeLiveChat()
  window.$crisp?.push(['do', 'session:reset'])
}
