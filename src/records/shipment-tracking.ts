import { isCollectionPoint } from './courier'
import type { Shipment } from './shipment'
import type { TrackingEntry, TrackingList } from './tracking'

/** What is known about one number of a shipment. */
export interface ShipmentTracking {
  courier?: string | null
  /** The file of the courier's logo among the app's own pictures. */
  logo?: string | null
  /** By the second of its time. */
  tracking?: TrackingList<ShipmentEntry> | null
  /** Why there is no tracking. */
  error?: string | null
  estimated_delivery_date?: string[] | null
  is_collection?: boolean
  cage_image?: string | null
  pickup_location?: PickupLocation | null
  courier_location?: CourierLocation | null
  driver_info?: { pic?: string | null; name?: string; phone?: string; plate_number?: string | null } | null
  days_difference?: number | null
  is_delivered?: boolean
  /** The member has confirmed the receipt. */
  is_self_update?: boolean
}

export interface ShipmentEntry extends TrackingEntry {
  location?: string | null
}

export interface PickupLocation {
  company_name?: string | null
  company?: string | null
  courier?: string | null
  full_address?: string | null
  gps?: string | null
  phone?: string | null
  image?: string | null
}

export interface CourierLocation {
  courier?: string | null
  code?: string | null
  location?: string | null
  full_address?: string | null
  phones?: string[] | null
  image_url?: string | null
}

const departure = 'Estimate Flight Depature 预计航班起飞'
const arrival = 'Estimated Flight Arrival 预计航班抵达'

/** Two couriers write Chinese alone. */
const isUnbroken = (logo?: string | null) => logo === 'yunda.png' || logo === 'yuantong.png'

/** What a step says, as markup: its Chinese words begin on a line of their own. */
export function stepContent(content: string, logo?: string | null) {
  if (content.includes(departure) || content.includes(arrival)) return content.split(' - ')[0]!
  return isUnbroken(logo) ? content : content.replace(/[\u4e00-\u9fa5]/, '<br>$&')
}

const agents: Record<string, string> = {
  'Fedex Airline': '023',
  'Cathay Pacific Airline': '160',
  'UPS Airline': '406',
  'MH Airline': '232',
  'China Airline': '297',
  'KargoExpress Airline': '313',
  'Eva Airline': '618',
}

/** The flight that a cargo departure tells of, with its airline's three-digit code where that is known. */
export function flightOf(content: string) {
  if (!content.includes(departure) || !content.includes('Cargo 货运机载送')) return undefined
  const [airline = '', flight = ''] = (content.split(`${departure} -`)[1] ?? '').split('/')
  return { airline, flight, agent: agents[airline.trim()] }
}

/** What the estimated days mean, and what has to be known about them; the texts stand under one key. */
export function periodTexts(result: ShipmentTracking, { courier_id }: Shipment) {
  if (result.is_collection)
    return { label: 'pickup_title', note: 'pickup_description', icon: 'fas fa-hand-holding' }
  const isCollected = result.pickup_location || isCollectionPoint(courier_id)
  return isCollected
    ? { label: 'estimated_pickup_date', note: 'info_2', icon: 'fas fa-circle-check' }
    : { label: 'estimated_delivered_date', note: 'info_1', icon: 'fas fa-circle-check' }
}

/** Confirmed by the member, for whom nobody else has done it. */
export const mayConfirmReceipt = (shipment: Shipment, number: string, { is_self_update }: ShipmentTracking) =>
  !shipment.delivered_at &&
  shipment.status === 'dispatched' &&
  !is_self_update &&
  Boolean(shipment.packages?.some(({ track_no }) => track_no === number))

type Problem = 'reschedule' | 'urgent' | 'complaint'

const feedback: Record<Problem, [chinese: string, english: string]> = {
  reschedule: ['\n问题: 更改时间\n\n感谢客服们', '\nFeedback: Reschedule Delivery'],
  urgent: ['\n问题: 加急派送\n\n感谢客服们', '\nFeedback: Urgent Delivery'],
  complaint: ['\n问题:  ', '\n\nFeedback: '],
}

/** The message to customer service that a tap prepares. */
export function problemMessage(problem: Problem, orderNo: string, isChinese: boolean) {
  const [chinese, english] = feedback[problem]
  return isChinese
    ? `亲爱的客服,针对这个运单我遇到问题,希望你可以协助我。\n\n单号: ${orderNo}${chinese}`
    : `Dear Customer Service,\nI have an feedback according my shipment, please kindly check and assist.\n\nTracking ID: ${orderNo}${english}`
}
