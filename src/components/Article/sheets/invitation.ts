import { t } from '@/i18n'

/** What an empty box says, with how much may be written: "10-200". */
export const invitation = (range: string) =>
  t('survey.please_enter', { name: t('survey.your_opinion'), language: range + t('survey.words') })
