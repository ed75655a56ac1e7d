/*
 * Serves the signed-in member's list of bank accounts: reading, adding, looking at one and
 * deleting. The handlers change the array that bankAccountsOf hands out in place, so they count on
 * getting the same one at the next call.
 */
import { Hono } from 'hono'
import { type BankAccount, mostBankAccounts } from '../../src/records/bank'
import { isDemo } from '../demo'
import { perMember, refuse, refuseFields, say, sent, type SignedIn, signedIn } from '../state'
import { accountBanks } from './banks'

/**
 * One counter for the accounts of all members. It is raised before use, so the first id is 947001.
 */
let lastId = 947_000

/**
 * account is a const further down, so this callback must not run while the module is still
 * loading.
 */
export const bankAccountsOf = perMember((member): BankAccount[] =>
  isDemo(member)
    ? [account('Maybank', '114012345678', 'TAN MEI LING'), account('CIMB Bank', '7012345678', 'TAN MEI LING')]
    : [],
)

const account = (bank_name: string, account_no: string, account_name: string): BankAccount => ({
  id: ++lastId,
  bank_name,
  bank_image: accountBanks[bank_name],
  account_no,
  account_name,
})

/** The member's own bank accounts, for money that the service sends. */
export const bankAccountCalls = new Hono<SignedIn>()
bankAccountCalls.use(signedIn)

bankAccountCalls.get('/', (c) => c.json({ bank_accounts: bankAccountsOf(c.var.member.id) }))
bankAccountCalls.get('/get-bank', (c) => c.json({ banks: accountBanks }))

bankAccountCalls.post('/', async (c) => {
  const { bank_name, account_no, account_name } = await sent<BankAccount>(c)
  const errors: Record<string, string[]> = {}
  // The fields are checked together, so one answer names all that are missing. Trimming serves the
  // check only; the text is kept as it was sent.
  if (!account_no?.trim())
    errors.account_no = [say(c, 'Please enter the account number.', '请填写银行账号。')]
  if (!account_name?.trim())
    errors.account_name = [say(c, 'Please enter the account holder’s name.', '请填写户名。')]
  if (!bank_name) errors.bank_name = [say(c, 'Please select a bank.', '请选择银行。')]
  if (Object.keys(errors).length) return refuseFields(c, errors)
  const accounts = bankAccountsOf(c.var.member.id)
  if (accounts.length >= mostBankAccounts) return refuse(c, 'cannot_more_than_5')
  accounts.push(account(bank_name!, account_no!, account_name!))
  return c.json({ success: true })
})

bankAccountCalls.get('/:id{\\d+}/edit', (c) => {
  const found = bankAccountsOf(c.var.member.id).find(({ id }) => id === Number(c.req.param('id')))
  if (!found) return refuse(c, 'bank_account_not_belong')
  const { bank_image, ...bank_account } = found
  return c.json({ bank_account: { ...bank_account, type: null }, bank_image })
})

bankAccountCalls.post('/:id{\\d+}/delete', (c) => {
  const accounts = bankAccountsOf(c.var.member.id)
  const index = accounts.findIndex(({ id }) => id === Number(c.req.param('id')))
  // Only the member's own list is searched, so another member's id ends here like an unknown one.
  if (index < 0) return refuse(c, 'bank_account_not_belong')
  accounts.splice(index, 1)
  return c.json({ success: true })
})
