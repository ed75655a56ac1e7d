/** Where members have their goods sent in China. */
export interface Warehouse {
  id?: number
  receiver_name?: string
  phone?: string
  province?: string
  city?: string
  address_1?: string
  postal_code?: string
}

const tagline = 'Zentrava'
const form = 'dashboard.warehouse_address.form.'

/** The address with the member's number, by which the warehouse knows whose parcel came. */
export function warehouseFields(warehouse: Warehouse, memberId = '') {
  const { receiver_name, province, city, address_1, postal_code, phone } = warehouse
  return [
    { label: `${form}receiver`, text: `${receiver_name}#${memberId}` },
    { label: `${form}area`, text: `${province}${city}` },
    { label: `${form}address`, text: `${address_1} ${memberId} 导航:${tagline}` },
    { label: `${form}postal_code`, text: `${postal_code}` },
    { label: `${form}phone`, text: `${phone}` },
  ]
}

/** All of it, as the shopping platforms read it into their forms. */
export const warehouseText = (warehouse: Warehouse, memberId = '') =>
  [
    `收货人: ${warehouse.receiver_name}#${memberId}`,
    `手机: ${warehouse.phone}`,
    `地区: ${warehouse.province}${warehouse.city}`,
    `地址: ${warehouse.address_1}${tagline}#${memberId}`,
    `邮编: ${warehouse.postal_code}`,
  ]
    .map((line) => `${line}\n`)
    .join('')
