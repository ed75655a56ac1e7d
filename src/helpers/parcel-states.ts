import { textOr } from '@/i18n'

/** How far a parcel or its service is. A state that the app has no words for stands as the service names it. */
export const stateText = (texts: string, state?: string | null) =>
  state ? textOr(`${texts}.${state}`, state) : ''
