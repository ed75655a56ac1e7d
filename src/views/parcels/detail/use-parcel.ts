import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import { path, query } from '@/api/path'
import { useLoading } from '@/helpers/loading'
import type { Flag } from '@/records/member'
import type { Parcel } from '@/records/parcel'
import type { HandlingService, ParcelPhotoTemplate } from '@/records/parcel-catalogue'

/** A parcel with all that can be ordered for it. */
export interface ParcelAnswer {
  parcel: Parcel
  services?: HandlingService[] | null
  parcel_photo_templates?: ParcelPhotoTemplate[] | null
  is_vacuum_packing?: Flag
  /** The shop order that it belongs to. */
  order?: { purchased_at?: string | null } | null
}

export const useParcel = (id: string, tab: () => string) =>
  useLoading(() => holding($http.get<ParcelAnswer>(path`parcels/${id}` + query({ type: tab() })), 'parcel'))
