import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { t } from '@/i18n'
import { open } from '@/navigation'
import { scanCode } from '@/phone/scanner'
import { store } from '@/store'
import { errorDialog } from './dialogs'
import { openBrowser, readAddress, webSite } from './links'

type CheckCountParcel = (trackNo: string, source: 'scanner') => unknown

/** Scans a code: for signing in on a computer, or for ticking off a delivered parcel. */
export async function scanner(mode: 'qrlogin' | 'countParcel', checkCountParcel?: CheckCountParcel) {
  store.setIsOpenScanner(true)
  let text: string | undefined
  try {
    text = await scanCode(t(mode === 'qrlogin' ? 'common.scanner' : 'common.please_scan'))
  } catch {
    return store.setIsOpenScanner(false)
  }
  // The back button that cancelled the scan may still reach the app: the next press only clears the flag.
  if (!text) return
  store.setIsOpenScanner(false)
  if (mode === 'qrlogin') await readSignInCode(text)
  else await checkCountParcel?.(text, 'scanner')
}

async function readSignInCode(text: string) {
  const address = readAddress(text)
  if (!address) return errorDialog(t('swal.title.oops'), t('swal.text.invalid_url'), t('common.confirm'))
  const token = address.searchParams.get('login_token')
  if (address.origin !== webSite || address.pathname !== '/download-apps' || !token) return openBrowser(text)
  try {
    const { hash } = await holding($http.get<{ hash: string }>(path`auth/qrcode/${token}/approve`), 'hash')
    await open('qrlogin', { params: { token, hash, type: 'qrcode' } })
  } catch {
    errorDialog(t('auth.qrcode.expired'), t('auth.qrcode.rescan_desc'), t('common.confirm'))
  }
}
