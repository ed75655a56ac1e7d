/** What the sheets of a parcel show, by the names that they are opened with. */
export type ParcelSheet =
  | 'tracking'
  | 'gallery'
  | 'products'
  | 'productPictures'
  /** The checking service, and the wooden frame. */
  | 'photos'
  | 'woods'
  | 'vacuum'
  | 'insurance'
  | 'storage'
  | 'packing'
