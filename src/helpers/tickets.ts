import dayjs from 'dayjs'
import { accepted, holding } from '@/api/answer'
import { $http } from '@/api/client'
import { path, query } from '@/api/path'
import { lazyTrans, t, type Language } from '@/i18n'
import { open } from '@/navigation'
import type { Subject, SubjectType } from '@/records/ticket'
import { store } from '@/store'
import { errorDialog, tellFailure } from './dialogs'
import { closeAllSheets, showSheet, untilNextView } from './sheets'
import { waiting } from './waiting'

/** Open enquiries, and open claims, that a member may have. */
const limit = 5

/** A ticket is open until it's rated. */
const openTicket = ({ ticket }: Subject) => (ticket && !ticket.rating ? ticket : undefined)

const isTooLongAgo = (type: SubjectType, { delivered_at, created_at }: Subject) =>
  type === 'shipment' && Boolean(delivered_at) && dayjs().diff(created_at, 'day') > 90

/** An enquiry, or a claim. */
export type ConversationKind = 'tickets' | 'after-sales'

const openConversation = ({ id }: { id: number }, type: ConversationKind) =>
  open('ticket-detail', { params: { id, type } })

const remind = (text: string) =>
  errorDialog(t('swal.title.system_reminder'), t(`swal.text.${text}`), t('common.confirm'))

let lastAsked: Promise<unknown>

/** Nothing when the call fails, or its answer comes after the member has asked for something else or left. */
async function timely<T>(asked: Promise<T>) {
  const isSameView = untilNextView()
  lastAsked = asked
  const isTimely = () => lastAsked === asked && isSameView()
  try {
    const answer = await waiting(asked)
    return isTimely() ? answer : undefined
  } catch (cause) {
    if (isTimely()) tellFailure(cause)
    return undefined
  }
}

/** How many enquiries the member has open, or how many claims. */
export async function checkTicketCount(onlyClaims = false): Promise<number> {
  const type = onlyClaims ? 'compensation' : undefined
  const asked = $http.get<{ count: number }>(`tickets/get-count${query({ type })}`)
  return (await holding(asked, 'count')).count
}

/**
 * Starts an enquiry, or goes on with the one that is open. With a `title` the member is first asked whether it's
 * what they mean; `before` runs on a yes.
 */
export async function directTicket(
  type: SubjectType,
  data: Subject,
  title?: number | string | null,
  ask = true,
  before?: () => void,
): Promise<void> {
  const ticket = openTicket(data)
  if (ticket) return openConversation(ticket, 'tickets')
  if (isTooLongAgo(type, data)) return remind('ticket_expired')

  const count = await timely(checkTicketCount())
  if (count === undefined) return
  if (count >= limit) return offerTickets()

  if (title && ask && type !== 'parcel')
    return errorDialog(
      lazyTrans('客服咨询', 'Submit Enquiry'),
      t(`tickets.ask.${type}.${title}`),
      t('common.confirm'),
      () => {
        before?.()
        void directTicket(type, data, title, false)
      },
      t('common.cancel'),
    )

  if (type === 'shipment' && !data.warehouse) {
    const missing = await timely($http.get<Subject>(path`shipments/${data.id}/ticket-requirement`))
    if (!missing) return
    Object.assign(data, { warehouse: missing.warehouse, ticket: missing.ticket })
    const ticket = openTicket(data)
    if (ticket) return openConversation(ticket, 'tickets')
  }
  store.setEnquiryData({ type, data, title })
  showSheet('submitEnquiryModal')
}

function offerTickets() {
  errorDialog(
    lazyTrans('您的工单数量已达上限', 'Your number of tickets has reached the limit'),
    lazyTrans('是否前往工单，完成部分工单?', 'Do you want to go to tickets and complete some tickets?'),
    t('common.confirm'),
    () => {
      closeAllSheets()
      void open('ticket')
    },
    t('common.cancel'),
  )
}

/** Opens the claim form that the screen has mounted, or the claim that there is already. */
export async function openAfterSalesModal(type: SubjectType, data: Subject): Promise<void> {
  if (data.compensation) return openConversation(data.compensation, 'after-sales')
  if (isTooLongAgo(type, data)) return remind('ticket_compensation_expired')

  const count = await timely(checkTicketCount(true))
  if (count === undefined) return
  if (count >= limit) return remind('ticket_compensation_limit')
  showSheet('applyAfterSaleModal')
}

/** The open enquiry or the claim about a record that the service knows of by now, whatever the record at hand says. */
export async function conversationAbout(
  kind: ConversationKind,
  type: SubjectType,
  { id, order_no }: Subject,
): Promise<{ id: number } | undefined> {
  if (kind === 'tickets' && type === 'shipment')
    return openTicket(
      await holding($http.get<Subject>(path`shipments/${id}/ticket-requirement`), 'warehouse'),
    )
  const call = type === 'order' ? path`shops/orders/${order_no ?? ''}` : `${type}s/${id}`
  const answer = await holding($http.get<Partial<Record<SubjectType, Subject>>>(call), type)
  const record = answer[type]!
  return kind === 'tickets' ? openTicket(record) : (record.compensation ?? undefined)
}

/** Asks the service to make the signed agreement of a claim. No file comes back. */
export async function downloadAgreement(go: unknown, { id }: { id: number }, lang: Language) {
  if (!go) return
  try {
    const call = path`tickets/after-sales/${id}/agreement/download` + query({ lang })
    await waiting(accepted($http.post<{ success?: boolean }>(call, {})))
    errorDialog(t('swal.title.success'), t('swal.text.download_agreement_success'), t('common.ok'))
  } catch (cause) {
    const tell = () =>
      errorDialog(t('swal.title.oops'), t('swal.text.download_agreement_failed'), t('common.ok'))
    tellFailure(cause, tell, tell)
  }
}
