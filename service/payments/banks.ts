/** Banks by their code in the online-banking network: name, status ("A" is online) and picture. */
export const banks = Object.fromEntries(
  (
    [
      ['MB2U0227', 'Maybank2U', 'maybank'],
      ['BCBB0235', 'CIMB Clicks', 'cimb'],
      ['PBB0233', 'Public Bank', 'publicbank'],
      ['RHB0218', 'RHB Bank', 'rhb'],
      ['HLB0224', 'Hong Leong Bank', 'hongleongbank'],
      ['AMBB0209', 'AmBank', 'ambank'],
      ['BIMB0340', 'Bank Islam', 'bankislam'],
      ['BKRM0602', 'Bank Rakyat', 'bankrakyat'],
      ['BMMB0341', 'Bank Muamalat', 'muamalat'],
      ['BSN0601', 'BSN', 'bsn'],
      ['ABB0233', 'Affin Bank', 'affinbank'],
      ['ABMB0212', 'Alliance Bank', 'alliance'],
      ['HSBC0223', 'HSBC Bank', 'hsbc'],
      ['KFH0346', 'KFH', 'kfh'],
      ['OCBC0229', 'OCBC Bank', 'ocbc'],
      ['SCB0216', 'Standard Chartered', 'standardcharted'],
      ['UOB0226', 'UOB Bank', 'uob'],
    ] as const
  ).map(([code, name, img]) => [code, { name, status: code === 'KFH0346' ? 'B' : 'A', img: `${img}.png` }]),
)

/** The service's own accounts, for those who transfer by themselves. */
export const receivingBanks = [
  { id: 1, logo: 'maybank.png', account_name: 'Lumora Sdn Bhd', account_number: '514012345678' },
  { id: 2, logo: 'publicbank.png', account_name: 'Lumora Sdn Bhd', account_number: '3201234567' },
]

/** A member's own accounts can be at these: the name, and that of its icon. */
export const accountBanks: Record<string, string> = {
  Maybank: 'maybank',
  'CIMB Bank': 'CIMB',
  'Public Bank': 'PBB',
  'RHB Bank': 'RHB',
  'Hong Leong Bank': 'HLB',
  AmBank: 'AMBANK',
  'Bank Islam': 'BIMB',
  BSN: 'BSN',
  'Affin Bank': 'AFFIN',
  'Alliance Bank': 'ABMB',
  'HSBC Bank': 'HSBC',
  'OCBC Bank': 'OCBC',
  'UOB Bank': 'UOB',
}
