/*
 * Gives the address book screen its paged list, label chips, billing profiles and deletion. An
 * answer to the list brings the rows, replaces the counts behind the chips and sets off the load
 * of the billing profiles. Choosing a label starts the list again, and a deletion goes from a
 * question through the request to a message before the row leaves.
 */
import { computed, reactive, ref, shallowRef } from 'vue'
import { accepted, orRenew } from '@/api/answer'
import { $http } from '@/api/client'
import { path, query } from '@/api/path'
import { errorDialog, tellFailure } from '@/helpers/dialogs'
import { useLoading } from '@/helpers/loading'
import { usePagedList, type PagedAnswer } from '@/helpers/paged-list'
import { naming } from '@/helpers/sheets'
import { deletionsUnderWay } from '@/helpers/under-way'
import { t } from '@/i18n'
import { labelChips, type AddressItem } from '@/records/address'
import type { BillingProfile } from '@/records/billing-profile'

interface AddressesAnswer extends PagedAnswer {
  addresses?: AddressItem[]
  /** How many addresses have each label. */
  address_label_counts?: Record<string, number>
}

/**
 * Outside the function, so every use of the address book shares one record of deletions under way.
 */
const { send, isBeingDeleted } = deletionsUnderWay('address')

/** The member's addresses, all or those with one label. */
export function useAddressBook() {
  const selectedLabel = ref('all')
  // Shallow, so only a new object updates the chips; a count changed in place would go unnoticed.
  const addressLabelCounts = shallowRef<Record<string, number>>({})

  const list = usePagedList<AddressItem, AddressesAnswer>({
    // Reads the label at the time of the request, which is why filterLabel sets it before the
    // restart.
    load: (page) => $http.get(`addresses${query({ page, label: selectedLabel.value })}`),
    rows: (answer) => answer.addresses,
    rowKey: (address) => address.id,
    halfEnd: 'after-first-page',
    answered(answer) {
      addressLabelCounts.value = answer.address_label_counts ?? {}
      // `buyers` is declared further down; that works because an answer comes only after the setup
      // has run.
      void buyers.load()
    },
  })
  const buyers = reactive(
    useLoading(async () => {
      const { einvoice_buyers } = await $http.get<{ einvoice_buyers?: BillingProfile[] }>('invoices/buyers')
      return einvoice_buyers ?? []
    }),
  )

  /** They stay while another label's addresses are on their way. */
  const chips = computed<ReturnType<typeof labelChips>>((before) =>
    list.busy && before
      ? before
      : labelChips(addressLabelCounts.value, selectedLabel.value, list.rows.length),
  )

  function filterLabel(label: string) {
    selectedLabel.value = label
    void list.restart()
  }

  // Nothing is sent until the member confirms.
  const deleteAddress = (address: AddressItem) =>
    errorDialog(
      t('dialog.title.confirm'),
      t('dialog.message.delete'),
      t('common.confirm'),
      () => void remove(address),
      t('common.cancel'),
    )

  async function remove(address: AddressItem) {
    const named = naming(address.name)
    const request = () => accepted($http.delete<{ success?: boolean }>(path`addresses/${address.id}`))
    try {
      await send(address, () => orRenew(request(), list.renew))
    } catch (cause) {
      // Ends here on a failure, so the success message is not shown and the row stays.
      return tellFailure(cause)
    }
    const text = named(t('dialog.message.delete_address'))
    errorDialog(t('dialog.title.delete_success'), text, t('common.ok'), () => list.remove(address))
  }

  return { list, chips, selectedLabel, filterLabel, deleteAddress, isBeingDeleted, buyers }
}
