/*
 * Gives a shop platform's name as text, the source as fallback.
 */
import { textOr } from '@/i18n'

export const platformName = (source: string) => textOr(`shop.source.${source}`, source)
