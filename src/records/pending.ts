import { bankIcon } from './bank'
import type { Decimal } from './money'

/** Money on its way into the wallet, or, without a type, out of it. */
export interface PendingEntry {
  type?: string
  amount: Decimal
  created_at: string
  bank_name?: string | null
  /** The proof of a transfer. */
  attachment?: string | null
  fpx_image?: { bank_code?: string | null } | null
  bank_image?: string | null
  account_number?: string | null
}

const icon = (name: string) => `static/banks/icons/${name}.png`

const pictures: Record<string, string> = {
  bank: bankIcon('maybank'),
  tng: bankIcon('TnGo'),
  tng_ap: bankIcon('TnGo'),
  boost_biz: icon('boost'),
  maybank: icon('maybank'),
  setelpay: icon('setel'),
  senangpay: icon('card'),
  credit: icon('card'),
  grab: icon('grab'),
  duitnow: icon('bank_transfer'),
}

const bankPictures: Record<string, string> = {
  PBB0233: bankIcon('PBB'),
  MBB0228: bankIcon('Maybank2E'),
  UOB0226: bankIcon('UOB'),
  ABMB0212: bankIcon('ABMB'),
  AGRO01: bankIcon('ARGO'),
  HLB0224: bankIcon('HLB'),
  CIT0219: bankIcon('CITI'),
  BOCM01: bankIcon('BOCM'),
}
for (const code of ['ABB0234', 'TEST0023', 'TEST0022', 'TEST0021']) bankPictures[code] = 'static/bank_fpx.png'

/** Nothing where the way of paying has no picture. */
export function pendingPicture({ type, bank_image, fpx_image }: PendingEntry): string | undefined {
  if (!type) return bankIcon(bank_image)
  const code = fpx_image?.bank_code
  return type === 'fpx' ? (code ? (bankPictures[code] ?? icon(code)) : undefined) : pictures[type]
}

/** Signs for those that have no picture of their own. */
export const pendingSign = ({ type }: PendingEntry) =>
  ({ recurring: 'fas fa-credit-card', wechatpay: 'fab fa-weixin color-green' })[type ?? '']
