import { computed } from 'vue'
import type { PayForMe } from '@/records/daifu'
import { store } from '@/store'

/** Where members send their ringgit, and whom sellers' payment requests go to. */
export const receiver = computed<PayForMe>(() => (Array.isArray(store.daifu) ? {} : store.daifu))
