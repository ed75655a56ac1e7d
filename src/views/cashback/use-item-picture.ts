import { nextTick, shallowRef, useTemplateRef } from 'vue'
import type { CashbackItem, CashbackOrder } from '@/records/cashback'

/** For a host of `<ItemImageModal ref="picture" :cashback_item />`. */
export function useItemPicture() {
  const sheet = useTemplateRef<{ show(): void }>('picture')
  const cashback_item = shallowRef<CashbackItem | CashbackOrder>()
  async function enlarge(row: CashbackItem | CashbackOrder) {
    cashback_item.value = row
    await nextTick()
    sheet.value?.show()
  }
  return { cashback_item, enlarge }
}
