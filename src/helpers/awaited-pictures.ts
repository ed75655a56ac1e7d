import { onScopeDispose } from 'vue'
import { lazyTrans, t } from '@/i18n'
import { errorDialog } from './dialogs'

/**
 * For a field whose pictures take a moment: a form that is sent waits for what this gives, which is false when there is
 * nothing to send. Whoever leaves before takes the field along, and hears that nothing was sent.
 */
export function useAwaitedPictures(coming: () => Promise<unknown>) {
  let waiting = 0
  let leave = () => {}
  const left = new Promise<false>((resolve) => (leave = () => resolve(false)))
  onScopeDispose(() => {
    leave()
    if (waiting === 0) return
    const text = lazyTrans(
      '图片还没读取完就离开了，内容没有提交。',
      'You left before your picture was ready, so nothing was sent.',
    )
    errorDialog(t('swal.title.system_reminder'), text, t('common.ok'))
  })
  return async () => {
    waiting++
    const answer = await Promise.race([coming(), left])
    waiting--
    return answer !== false
  }
}
