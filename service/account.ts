/*
 * Gathers five groups of calls into one Hono app, each mounted at the root so that its paths stay
 * exactly as written there.
 */
import { Hono } from 'hono'
import { approvalCalls } from './account/approvals'
import { contactCalls } from './account/contact'
import { documentCalls } from './account/documents'
import { settingCalls } from './account/settings'
import { socialCalls } from './account/socials'

/** Everything that members keep in order about themselves. */
export const accountCalls = new Hono()
for (const calls of [approvalCalls, contactCalls, documentCalls, settingCalls, socialCalls])
  accountCalls.route('/', calls)
