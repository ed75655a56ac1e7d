import { textOr } from '@/i18n'
import { titleCase } from '@/records/title-case'

/** How a state reads: the service may know some that the app has no text for. */
export const stateText = (key: string, state?: string | null) =>
  textOr(key, titleCase((state ?? '').replaceAll('_', ' ')))
