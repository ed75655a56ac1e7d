import { computed, ref, shallowRef } from 'vue'
import {
  findVariant,
  fittingVariants,
  isChosen,
  isComplete,
  optionKey,
  soldOutOptions,
  variantsOf,
  type Choice,
  type ProductItem,
  type ProductOption,
} from '@/records/product'

/** Which options of a product are chosen, which can be had, and which variant that comes to. */
export function useChoice(item: () => ProductItem | undefined) {
  const choice = shallowRef<Choice>({})
  /** Of the option that was chosen last. */
  const picture = ref<string>()

  const variants = computed(() => (item() ? variantsOf(item()!) : {}))
  const soldOut = computed(() => soldOutOptions(variants.value, choice.value))
  const fitting = computed(() => fittingVariants(variants.value, choice.value))
  const complete = computed(() => Boolean(item()) && isComplete(item()!, choice.value))
  const match = computed(() => (complete.value ? findVariant(variants.value, choice.value) : undefined))

  /** Tells whether the option could be chosen, or unchosen. */
  function choose(option: ProductOption): boolean {
    if (soldOut.value.has(optionKey(option))) return false
    const isTakenBack = isChosen(option, choice.value)
    const chosen = { ...choice.value, [option.option_type]: option.option_id }
    if (isTakenBack) delete chosen[option.option_type]
    choice.value = chosen
    if (option.img) picture.value = isTakenBack ? undefined : option.img
    return true
  }

  function start(chosen: Choice) {
    choice.value = chosen
    picture.value = undefined
  }

  return {
    choice,
    picture,
    soldOut,
    fitting,
    match,
    isComplete: complete,
    choose,
    start,
  }
}
