import type { Member } from '@/records/member'
import { settings } from '@/settings'
import { store } from '@/store'

type Command = [verb: 'set' | 'do', name: string, values?: unknown[]]

declare global {
  interface Window {
    /** The live-chat widget's queue of commands, once the widget was asked for. */
    $crisp?: { push(command: Command): void }
    CRISP_WEBSITE_ID?: string
    CRISP_TOKEN_ID?: string | null
    CRISP_READY_TRIGGER?: () => void
  }
}

/** Who speaks in the chat now. */
let speaker: string | undefined

function introduce({ id, email, phone, full_name, crisp_data }: Member) {
  speaker = id
  window.$crisp!.push(['set', 'user:email', [email]])
  window.$crisp!.push(['set', 'user:phone', [phone ? `+${phone}` : '']])
  window.$crisp!.push(['set', 'user:nickname', [`[${id}] ${full_name}`]])
  window.$crisp!.push(['set', 'session:data', [crisp_data]])
  window.$crisp!.push(['set', 'session:segments', [['app']]])
}

/** Brings the widget once a run, and tells it of every member who signs in. */
export function startLiveChat() {
  const { member } = store
  window.CRISP_TOKEN_ID = member.crisp_token ?? null
  if (store.isCrispRun) {
    if (speaker === member.id) return
    // With another token its session begins anew.
    window.$crisp?.push(['do', 'session:reset'])
    return introduce(member)
  }
  speaker = member.id
  window.CRISP_READY_TRIGGER = () => introduce(store.member)
  window.$crisp = [] as Command[]
  window.CRISP_WEBSITE_ID = settings.liveChatSite
  document.head.append(
    Object.assign(document.createElement('script'), { src: settings.liveChatScript, async: true }),
  )
  store.setIsCrispRun(true)
}

export function openLiveChat() {
  store.setIsOpenCrisp(true)
  window.$crisp?.push(['do', 'chat:open'])
}

export function closeLiveChat() {
  store.setIsOpenCrisp(false)
  window.$crisp?.push(['do', 'chat:close'])
}

/** The chat speaks for a member: it ends with the session. */
export function endLiveChat() {
  if (store.isOpenCrisp) closeLiveChat()
  speaker = undefined
  window.CRISP_TOKEN_ID = null
  window.$crisp?.push(['do', 'session:reset'])
}
