import { t } from '@/i18n'
import { deliveryModes, deliveryTimes } from '@/records/address'
import { province_my } from '../components/province_my'

export type SelectionType = 'province' | 'delivery_mode' | 'delivery_time'
export type SelectionOption = { id: number; name: string } | { value: string; text: string }

const translated = (type: SelectionType, keys: string[]) =>
  keys.map((value) => ({ value, text: t(`address_form_my.${type}.${value}`) }))

/** What the option sheet offers for a field. */
export const selectionOptions = (type: SelectionType): SelectionOption[] => {
  if (type === 'province') return province_my
  return translated(type, type === 'delivery_mode' ? deliveryModes : deliveryTimes)
}

/** The chosen option's text; none for a value that the field doesn't offer. */
export function chosenText(type: SelectionType, value: unknown) {
  const option = selectionOptions(type).find((one) => ('name' in one ? one.name : one.value) === value)
  return option && { text: 'name' in option ? option.name : option.text }
}
