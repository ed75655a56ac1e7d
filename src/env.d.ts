/// <reference types="vite/client" />

declare const __PACKAGE_VERSION__: string

interface ImportMetaEnv {
  readonly VITE_API_URL?: string
  readonly VITE_WEB_URL?: string
  readonly VITE_SHORT_LINK_DOMAIN?: string
  readonly VITE_APP_ID?: string
  readonly VITE_APP_STORE_NUMBER?: string
  readonly VITE_APP_GALLERY_URL?: string
  readonly VITE_PING_WORLD_HOST?: string
  readonly VITE_PING_CHINA_HOST?: string
  readonly VITE_DONATION_NOTICE?: string
  readonly VITE_MARKETPLACE_ORDERS_URL?: string
  readonly VITE_MAP_KEY?: string
  readonly VITE_PLACES_KEY?: string
  readonly VITE_CONTACT?: string
}

/**
 * The type is imported inline because an `import` at the top would make this a module:
 * `ImportMetaEnv` would then no longer merge with Vite's, and this wildcard would no longer
 * declare modules of its own.
 */
declare module 'virtual:texts/*' {
  const texts: Record<string, import('vue-i18n').LocaleMessageValue>
  export default texts
}
