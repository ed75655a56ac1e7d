import { t, textOr } from '@/i18n'

/** What the service was asked to do. */
export const typeName = (type?: string) => textOr(`alipay.types.${type}`, t('alipay.title'))
