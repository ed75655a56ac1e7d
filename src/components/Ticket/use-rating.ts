import { ref } from 'vue'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { useAction } from '@/helpers/action'
import { errorDialog } from '@/helpers/dialogs'
import { naming } from '@/helpers/sheets'
import { t } from '@/i18n'

interface Answer {
  success?: boolean
  /** There is nothing to be rated here. */
  back?: boolean
}

/** The stars that an enquiry is given, three unless the member taps others. */
export function useRating() {
  const rating = ref(3)
  const { busy, act, forget } = useAction({ isLasting: true })

  /** `thanked` gets the stars once the member has read the thanks. */
  async function rate(id: number | string, kind: 'good' | 'bad', thanked: (stars: number) => void) {
    const sent = rating.value
    const named = naming(`#${id}`)
    const answer = await act(async (): Promise<Answer> => {
      const body = { useful: kind === 'good', rating: sent }
      // An answer without a word is none of a success.
      return { ...(await $http.post<Answer>(path`tickets/${id}/rating`, body)) }
    })
    if (answer?.success)
      errorDialog(t('dialog.title.success'), named(t('dialog.message.feedback')), t('common.ok'), () =>
        thanked(sent),
      )
    return answer
  }
  return { rating, busy, rate, forget }
}
