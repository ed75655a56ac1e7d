/** Where members have their goods sent in China. */
export interface Warehouse {
  id?: number
  receiver_name?: string | null
  phone?: string | null
  province?: string | null
  city?: string | null
  address_1?: string | null
  postal_code?: string | null
}

const tagline = 'Zentrava'
const form = 'dashboard.warehouse_address.form.'

/** What isn't known is left out of the texts. */
const written = (warehouse: Warehouse) => ({
  receiver_name: warehouse.receiver_name ?? '',
  phone: warehouse.phone ?? '',
  province: warehouse.province ?? '',
  city: warehouse.city ?? '',
  address_1: warehouse.address_1 ?? '',
  postal_code: warehouse.postal_code ?? '',
})

/** The address with the member's number, by which the warehouse knows whose parcel came. */
export function warehouseFields(warehouse: Warehouse, memberId = '') {
  const { receiver_name, province, city, address_1, postal_code, phone } = written(warehouse)
  return [
    { label: `${form}receiver`, text: `${receiver_name}#${memberId}` },
    { label: `${form}area`, text: `${province}${city}` },
    { label: `${form}address`, text: `${address_1} ${memberId} 导航:${tagline}` },
    { label: `${form}postal_code`, text: postal_code },
    { label: `${form}phone`, text: phone },
  ]
}

/** All of it, as the shopping platforms read it into their forms. */
export function warehouseText(warehouse: Warehouse, memberId = '') {
  const { receiver_name, province, city, address_1, postal_code, phone } = written(warehouse)
  return [
    `收货人: ${receiver_name}#${memberId}`,
    `手机: ${phone}`,
    `地区: ${province}${city}`,
    `地址: ${address_1}${tagline}#${memberId}`,
    `邮编: ${postal_code}`,
  ]
    .map((line) => `${line}\n`)
    .join('')
}
