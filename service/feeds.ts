import type { Context } from 'hono'
import { labelsFor, noticesFor } from './articles/notices'
import { webSite } from './web-site'

export { webSite }

/** What the service publishes for everybody, newest first. */
export const feeds = (c: Context) => ({ labels: labelsFor(c), notices: noticesFor(c).slice(0, 3) })
