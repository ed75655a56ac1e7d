/** One of the service's own accounts, which members transfer money to. */
export interface ReceivingBank {
  id: number
  logo: string
  account_name: string
  account_number: string
}

/** A member's own account, for money that the service sends. */
export interface BankAccount {
  id: number
  bank_name: string
  /** The name of the bank's icon. */
  bank_image?: string
  account_no: string
  account_name: string
}

export const mostBankAccounts = 5

export const bankIcon = (name?: string | null) => `static/banks/bank-icons/${name}.png`
