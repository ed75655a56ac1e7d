import dayjs from 'dayjs'
import { ref, type Ref } from 'vue'
import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import { whenBack } from './when-back'
import { useLatest } from './while-here'

/** Whether customer service is open by the phone's clock. */
export function isOnline(now = new Date()) {
  const time = dayjs(now).format('HH:mm')
  const isWeekend = [0, 6].includes(now.getDay())
  return time >= '09:30' && time <= (isWeekend ? '13:00' : '20:00')
}

/** The same for a screen that stays open: the hours are looked at again when the member comes back. */
export function useOnline() {
  const online = ref(isOnline())
  whenBack(() => (online.value = isOnline()))
  return online
}

export interface Agent {
  avatar?: string | null
  nickname?: string | null
  full_name?: string | null
  /** 1 while online. */
  online_status: number
}

/** Who answers at customer service, and how many messages wait. Each is asked for by itself. */
export function useCustomerService() {
  const extension_status_list = ref<Agent[]>([])
  const crisp_status_list = ref<Agent[]>([])
  /** Unknown until it is told. */
  const unread_message_count = ref<number | null>(null)

  return {
    extension_status_list,
    crisp_status_list,
    unread_message_count,
    getExtensionStatus: fill(extension_status_list, 'get-extension-status', 'extensionStatusList'),
    getCrispStatus: fill(crisp_status_list, 'get-crisp-status', 'crispStatusList'),
    // The service spells it so.
    getUnreadMessageCount: fill(unread_message_count, 'get-unread-mesage-count', 'unread_count'),
  }
}

/** What was there stays until an answer comes. */
function fill<T>(state: Ref<T>, call: string, field: string) {
  const latest = useLatest()
  return async () => {
    try {
      const asked = $http.get<Record<string, T>>(`customer-service/${call}`)
      state.value = (await latest(holding(asked, field)))[field]!
    } catch {
      // Without a line the last known status is the best one.
    }
  }
}
