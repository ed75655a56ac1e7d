/** The banks of the shop's own page; online banking at the checkout has codes of its own. */
const rows = [
  ['Affin Bank', 'affinbank', 'affinbank'],
  ['Alliance Bank', 'alliancebank', 'alliance'],
  ['AmBank', 'ambank', 'ambank'],
  ['BSN', 'bsn', 'bsn'],
  ['Bank Islam', 'bankislam', 'bankislam'],
  ['Bank Muamalat', 'bankmuamalat', 'muamalat'],
  ['Bank Rakyat', 'bankrakyat', 'bankrakyat'],
  ['Cimb Bank', 'cimbbank', 'cimb'],
  ['HSBC', 'hsbc', 'hsbc'],
  ['Hong Leong Bank', 'hongleongbank', 'hongleongbank'],
  ['Kuwait Finance House', 'kuwaitfinancehouse', 'kfh'],
  ['Maybank2E', 'maybank2e', 'maybank2e'],
  ['Maybank', 'maybank', 'maybank'],
  ['OCBC Bank', 'ocbcbanl', 'ocbc'],
  ['Public Bank', 'publicbank', 'publicbank'],
  ['RHB', 'rhb', 'rhb'],
  ['Standard Chartered', 'standardchartered', 'standardcharted'],
  ['UOB', 'uob', 'uob'],
] as const

/**
 * The id is the row's place counted from 1, so the first bank gets 1 and the last 18; inserting or
 * moving a row renumbers those after it. The picture has its own column because it can differ from
 * the value: 'bankmuamalat' is shown with static/banks/muamalat.png.
 */
export const banks = rows.map(([name, value, image], index) => ({
  id: index + 1,
  name,
  value,
  image: `static/banks/${image}.png`,
}))
