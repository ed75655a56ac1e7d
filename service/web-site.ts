/** Where the service's pages are, which the app opens by itself or in the browser. */
export const webSite = 'https://www.lumora.example'
