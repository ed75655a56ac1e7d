/*
 * Builds the address book that a demo member starts with. Short Malaysian rows are widened into
 * full records, the foreign ones are put in after the first three, and the whole list is numbered.
 * The first three then get their marks by position: default, billing and subscribed. Building the
 * book also writes two of its ids into the member, so it changes more than it returns. The Chinese
 * entries are looked up in the province tree while the module loads.
 */
import { profilesOf } from '../invoices/profiles'
import type { Address } from '../../src/records/address'
import type { KnownMember } from '../state'
import { findArea } from './china'

/**
 * An address with the marks that the service itself needs. recordOf sets none of them, so an
 * address added through the form starts without marks.
 */
export interface KeptAddress extends Address {
  /**
   * Keeps the address from being deleted; lists tell it as shipping_address.
   */
  isDefault?: boolean
  /**
   * Keeps the address from being changed as well as deleted; lists tell it as subscribe_address.
   */
  isSubscribed?: boolean
  default_billing?: boolean
}

/**
 * The phone stands without its country code, and lines holds one or two address lines;
 * someAddresses would drop a third.
 */
type Line = [
  label: string,
  name: string,
  phone: string,
  lines: string[],
  postcode: string,
  city: string,
  state: string,
]

const KL = 'Kuala Lumpur'

/** In Malaysia, the newest first. */
const malaysian: Line[] = [
  ['home', 'Mei Ling Tan', '123456700', ['12, Jalan Kenanga 3', 'Taman Melati'], '53100', KL, KL],
  ['company', 'Mei Ling Tan', '123456700', ['Level 8, Menara Seri, 146 Jalan Ampang'], '50450', KL, KL],
  ['customer', 'Farah Nabila', '137654321', ['3, Jalan SS 15/8'], '47500', 'Subang Jaya', 'Selangor'],
  ['friend', 'Kavitha Raj', '162223344', ['27, Lorong Burma'], '10250', 'George Town', 'Pulau Pinang'],
  ['school', 'Tan Jun Wei', '1122334455', ['SMK Taman Melati', 'Jalan Genting Klang'], '53100', KL, KL],
  [
    'warehouse',
    'Ahmad Faizal',
    '197778899',
    ['Lot 14, Jalan Perusahaan 2'],
    '68100',
    'Batu Caves',
    'Selangor',
  ],
  [
    'residential',
    'Lim Siew Kuan',
    '125556677',
    ['B-12-3, Residensi Anggun', 'Jalan Desa Utama'],
    '58100',
    KL,
    KL,
  ],
  ['shoplot', 'Kedai Buku Melati', '341061234', ['9G, Jalan Melati 1'], '53100', KL, KL],
  ['factory', 'Chong Wai Kit', '128889900', ['PLO 88, Jalan Cyber 5'], '81400', 'Senai', 'Johor'],
  [
    'shopping_mall',
    'Siti Hajar',
    '133332211',
    ['Lot G-21, Subang Square'],
    '47500',
    'Subang Jaya',
    'Selangor',
  ],
  ['other', 'Wong Li Ting', '1099887766', ['5, Jalan Gaya'], '88000', 'Kota Kinabalu', 'Sabah'],
  ['boat', 'Rashid Osman', '145551212', ['Jeti 4, Jalan Pelabuhan'], '98000', 'Miri', 'Sarawak'],
  ['home', 'Tan Ah Kow', '125550101', ['41, Jalan Hang Tuah'], '75300', 'Melaka', 'Melaka'],
  ['home', 'Tan Siew Mei', '125550102', ['6, Jalan Tun Razak'], '80200', 'Johor Bahru', 'Johor'],
  ['customer', 'Nurul Izzah', '177001122', ['18, Persiaran Putra'], '62000', 'Putrajaya', 'Putrajaya'],
  ['customer', 'Ravi Chandran', '177001133', ['77, Jalan Sultan Idris Shah'], '30000', 'Ipoh', 'Perak'],
  ['friend', 'Hannah Yusof', '177001144', ['2, Jalan Bandar Baru'], '70200', 'Seremban', 'Negeri Sembilan'],
  ['home', 'Goh Kah Hoe', '177001155', ['33, Jalan Telok Sisek'], '25000', 'Kuantan', 'Pahang'],
  ['company', 'Mei Ling Tan', '123456700', ['1, Jalan Tunku Abdul Rahman'], '93100', 'Kuching', 'Sarawak'],
]

/**
 * The phones here already contain the country code, unlike those in the Malaysian rows. The ids
 * are left out because someAddresses gives them by position.
 */
const abroad: Omit<KeptAddress, 'id' | 'delivery_mode'>[] = [
  {
    country: 'Singapore',
    label: 'home',
    name: 'Tan Jia En',
    phone_code: '65',
    phone: '6591234567',
    address_1: '290',
    address_2: 'orchard road',
    place_id: 'place-orchard-corner',
    latitude: 1.3038,
    longitude: 103.8358,
    postal_code: '238859',
  },
  {
    country: 'Singapore',
    label: 'company',
    name: 'Daniel Koh',
    phone_code: '65',
    phone: '6581112233',
    address_1: '12 Tampines Street 11, #08-142',
    postal_code: '521156',
  },
  inChina('home', '王小明', ['广东省', '东莞市', '虎门镇'], '连升路 20 号 2 栋 501', '523900'),
  inChina('company', '李娜', ['上海市', '上海市', '浦东新区'], '张杨路 188 号 15 楼', '200120'),
]

/**
 * A function declaration, so the list above can call it before this line is reached.
 */
function inChina(label: string, name: string, names: string[], address_1: string, postal_code: string) {
  // The three names must be spelt as in the province tree; an unknown one throws while the module
  // loads. The ids depend on the tree's order: 广东省, 东莞市, 虎门镇 give '5,133,134'. For 上海市 the
  // province and the city are one entry, and 浦东新区 gives '3,3,114'.
  const [province, city, area] = findArea(names[0]!, names[1]!, names[2]!)
  return {
    country: 'China' as const,
    label,
    name,
    phone_code: '86',
    phone: '8613800138000',
    address_1,
    postal_code,
    province: province!.name,
    city: `${city!.name} ${area!.name}`,
    province_code: [province!.id, city!.id, area!.id].join(),
  }
}

/** The book of a member who has ordered for half the family. */
export function someAddresses(member: KnownMember): KeptAddress[] {
  // '123456700' becomes '60123456700', and a missing second line becomes null.
  const all = malaysian.map(([label, name, phone, lines, postal_code, city, province]) => ({
    country: 'Malaysia' as const,
    label,
    name,
    phone_code: '60',
    phone: `60${phone}`,
    address_1: lines[0]!,
    address_2: lines[1] ?? null,
    postal_code,
    city,
    province,
  }))
  // Three Malaysian, four foreign and sixteen more Malaysian addresses make 23, with the ids 5101
  // to 5123. The foreign ones go in after the third so that the first three places stay as the
  // next step needs them.
  const addresses: KeptAddress[] = [...all.slice(0, 3), ...abroad, ...all.slice(3)].map((address, index) => ({
    id: 5101 + index,
    ...address,
  }))
  // Taken by position: whoever reorders the first three Malaysian rows moves the marks to other
  // addresses.
  const [home, company, customer] = addresses as [KeptAddress, KeptAddress, KeptAddress]
  Object.assign(home, {
    isDefault: true,
    delivery_mode: 'leave_at_door',
    delivery_time: 'mon_sat',
    latitude: 3.2196,
    longitude: 101.7228,
  })
  // A member without invoice profiles gets undefined here instead of an error.
  Object.assign(company, {
    delivery_mode: 'office_hour_only',
    delivery_time: 'mon_fri',
    einvoice_buyer_id: profilesOf(member.id).all[0]?.id,
  })
  Object.assign(customer, { isSubscribed: true, delivery_mode: 'delivery_in_person' })
  // Changes the member that was passed in, so that its pickup and billing ids point to 5101 and
  // 5102 in this book.
  Object.assign(member, { pickup_address_id: home.id, billing_address_id: company.id })
  company.default_billing = true
  return addresses
}
