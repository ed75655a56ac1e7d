/**
 * Sorts a user agent into tablet, mobile or desktop, and does so once for this device when the
 * module loads.
 */
const tablet = /tablet|ipad|playbook|silk|android(?!.*mobi)/i
const mobile =
  /Mobile|Android|iPhone|iPod|IEMobile|BlackBerry|Kindle|Silk-Accelerated|hpwOS|webOS|Opera Mobi|Opera Mini/

export function deviceTypeOf(userAgent: string) {
  // Tablets go first, because an iPad's "Mobile" or a tablet's "Android" would match the other
  // pattern too.
  if (tablet.test(userAgent)) return 'tablet'
  return mobile.test(userAgent) ? 'mobile' : 'desktop'
}

export const deviceType = deviceTypeOf(navigator.userAgent)
export const isMobile = deviceType === 'mobile'
