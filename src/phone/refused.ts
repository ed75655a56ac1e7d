/** Schemes of addresses that run code or reach into the phone; none of them is a link to somewhere. */
export const refused = /^(javascript|data|vbscript|file|content|blob|intent):$/
