/*
 * Loads China's areas level by level and writes the choices into the address form. A choice sets
 * its id and name, clears the levels below and, above the last level, leads to the next list. The
 * `select` functions mark a failed list as `failed` with `again` to repeat it, while `restore`
 * goes through the levels in order and rejects on a failure.
 */
import { reactive } from 'vue'
import { $http } from '@/api/client'
import { query } from '@/api/path'
import { useLatest } from '@/helpers/while-here'
import type { AddressFields } from '@/records/address-form'

interface Area {
  id: number
  name: string
}
type Level = 'province' | 'city' | 'area'

/** These provinces are one city each. */
const isOneCity = (province: number) => province >= 1 && province <= 4

/** China's provinces, their cities and the cities' areas, each list loaded once the one before is decided. */
export function useAreas(form: AddressFields) {
  const level = () => ({ entries: [] as Area[], failed: false, again: () => {} })
  const levels = reactive({ province: level(), city: level(), area: level() })
  // One for each level, so that a new request for cities doesn't outdate one for provinces.
  const latest = { province: useLatest(), city: useLatest(), area: useLatest() }

  async function ask(name: Level, parent_id: number | 'null') {
    const asked = $http.get<Area[]>(`addresses/china-provinces.json${query({ parent_id })}`)
    const entries = await latest[name](asked)
    if (!Array.isArray(entries)) throw new Error('no list')
    Object.assign(levels[name], { entries, failed: false })
  }

  const getChinaData = (name: Level, parent: number | 'null') =>
    ask(name, parent).catch(() =>
      Object.assign(levels[name], { failed: true, again: () => void getChinaData(name, parent) }),
    )

  /** Lists below a new choice start anew; what is still on its way to them no longer counts. */
  function empty(...names: Level[]) {
    for (const name of names) {
      // Makes an empty promise the latest one, so that a late reply for the old choice isn't
      // written into the cleared list.
      void latest[name](Promise.resolve())
      Object.assign(levels[name], level())
    }
  }

  const nameOf = (name: Level, id: number) =>
    levels[name].entries.find((entry) => entry.id === id)?.name ?? null

  function chooseProvince(id: number) {
    Object.assign(form, { province: id, province_name: nameOf('province', id) })
    Object.assign(form, { city: null, city_name: null, area: null, area_name: null })
    empty('city', 'area')
    // Needs the provinces sorted by id from 1 on: province 3 is taken from index 2 and becomes the
    // only city.
    if (isOneCity(id)) levels.city.entries = [levels.province.entries[id - 1]!]
  }
  function chooseCity(id: number) {
    Object.assign(form, { city: id, city_name: nameOf('city', id), area: null, area_name: null })
    empty('area')
  }
  function selectChinaArea(id: number) {
    Object.assign(form, { area: id, area_name: nameOf('area', id) })
  }

  function selectChinaProvince(id: number) {
    chooseProvince(id)
    if (!isOneCity(id)) return void getChinaData('city', id)
    // There is nothing to choose from.
    selectChinaCity(id)
  }
  function selectChinaCity(id: number) {
    chooseCity(id)
    void getChinaData('area', id)
  }

  /** Brings a saved address's choices back, each with its list. */
  async function restore(province_code: string | null | undefined) {
    // '5,52,521' becomes 5, 52 and 521. Without a code the first number is 0, so only the
    // provinces are loaded.
    const [province, city, area] = (province_code ?? '').split(',').map(Number)
    // Each list is awaited before the choice from it, as the name is looked up there.
    await ask('province', 'null')
    if (!province) return
    chooseProvince(province)
    if (!isOneCity(province)) await ask('city', province)
    if (!city) return
    chooseCity(city)
    await ask('area', city)
    if (area) selectChinaArea(area)
  }

  return {
    levels,
    loadProvinces: () => void getChinaData('province', 'null'),
    selectChinaProvince,
    selectChinaCity,
    selectChinaArea,
    restore,
  }
}
