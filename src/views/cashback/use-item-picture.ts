import { useRecordSheet } from '@/helpers/sheets'
import type { CashbackItem, CashbackOrder } from '@/records/cashback'

/** For a host of `<ItemImageModal ref="picture" :cashback_item />`. */
export function useItemPicture() {
  const { record: cashback_item, open: enlarge } = useRecordSheet<CashbackItem | CashbackOrder>('picture')
  return { cashback_item, enlarge }
}
