import type { ReadFailure } from '@/api/failure'
import { platformName } from '@/components/Shop/platform-name'

/** What a refusal may name. */
interface Names {
  source?: string | null
  product_name?: string
  min?: number | null
}

/** A refusal whose text names the platform and the product: as the answer tells them, else as they were asked for. */
export function named(refusal: ReadFailure, asked: Names = {}): ReadFailure {
  const told = Object.entries(refusal.body).filter(([, value]) => value !== null && value !== '')
  const { source, ...others } = { product_name: '', min: '', ...asked, ...Object.fromEntries(told) }
  return { ...refusal, body: { ...others, source: source ? platformName(String(source)) : '' } }
}
