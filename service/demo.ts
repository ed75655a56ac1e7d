/** What everybody who tries the app may sign in with. */
export const demoEmail = 'demo@lumora.example'
export const firstPassword = 'lumora123'
export const oneTimeCode = '1234'

/** The demo member has much to show, new members have little. */
export const isDemo = (member: { id: string }) => member.id === 'LU100123'

export const signInHint = `  Sign in as ${demoEmail} with the password ${firstPassword},
  or as a new member with any phone number, say 012-345 6789, and the code ${oneTimeCode}.
  A number ending in 8 starts with some parcels.`
