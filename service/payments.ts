/*
 * Joins the routers for payments into one app under their path prefixes. Routers that share a
 * prefix are tried in the order they are mounted here, so the first matching handler answers.
 */
import { Hono } from 'hono'
import { bankAccountCalls } from './payments/bank-accounts'
import { cardCalls } from './payments/cards'
import { gatewayCalls } from './payments/gateway'
import { billCalls } from './payments/invoices'
import { topupCalls } from './payments/topups'
import { settleCall, walletCalls } from './payments/wallet-calls'

export const paymentCalls = new Hono()
paymentCalls.route('/', gatewayCalls)
paymentCalls.route('/', settleCall)
paymentCalls.route('/', billCalls)
paymentCalls.route('/wallet', topupCalls)
paymentCalls.route('/wallet', walletCalls)
paymentCalls.route('/account/cards', cardCalls)
paymentCalls.route('/bank-accounts', bankAccountCalls)
