import { loadAllTexts } from '@/i18n'

// Whatever is tested alone shows texts that a screen would have waited for.
if (typeof localStorage !== 'undefined') await loadAllTexts()
