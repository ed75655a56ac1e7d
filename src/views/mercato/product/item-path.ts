import { path } from '@/api/path'

/** Where the shop's paths have a product: "taobao-items/684000000018". */
export const itemPath = (source: string, source_id: string) => path`${`${source}-items`}/${source_id}`
