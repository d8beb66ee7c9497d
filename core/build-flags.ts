// The only reader of the build's settings. An empty id or address means that the service is not loaded.

const originOf = (setting: string | undefined) => setting?.replace(/\/+$/, '') || window.location.origin

export const API_BASE_URL = `${originOf(import.meta.env.VITE_API_ORIGIN)}/api`
/** The public site: booking pages, legal pages and the app's download page. */
export const SITE_ORIGIN = originOf(import.meta.env.VITE_SITE_ORIGIN)
/** Where the panel is published, which is where a gateway sends the payer back. */
export const PANEL_ORIGIN = originOf(import.meta.env.VITE_PANEL_ORIGIN?.trim())
/** The object storage that serves uploaded images, without a closing slash. */
export const STORAGE_URL = originOf(import.meta.env.VITE_STORAGE_URL)

/** The map vendor's web SDK and its key. Unset, the local server's stand-in is asked for. */
export const MAP_SCRIPT_URL: string = import.meta.env.VITE_MAP_SCRIPT_URL || '/neshan-sdk/map.js'
export const MAP_STYLESHEET_URL: string = import.meta.env.VITE_MAP_STYLESHEET_URL || '/neshan-sdk/map.css'
export const MAP_API_KEY: string = import.meta.env.VITE_MAP_API_KEY ?? ''

/** Where the phone and desktop apps are offered. Without one, that device installs the web app instead. */
export const ANDROID_APP_URL: string = import.meta.env.VITE_ANDROID_APP_URL ?? ''
export const DESKTOP_APP_URL: string = import.meta.env.VITE_DESKTOP_APP_URL ?? ''

/** The phone app's id in the stores, and the stores' web sites. */
export const ANDROID_PACKAGE_ID: string = import.meta.env.VITE_ANDROID_PACKAGE_ID || 'app.vorla.kesh'
export const BAZAAR_ORIGIN: string = import.meta.env.VITE_BAZAAR_ORIGIN || 'https://cafebazaar.ir'
export const MYKET_ORIGIN: string = import.meta.env.VITE_MYKET_ORIGIN || 'https://myket.ir'

export const ERROR_MONITOR_DSN: string = import.meta.env.VITE_ERROR_MONITOR_DSN ?? ''
export const CLARITY_ID: string = import.meta.env.VITE_CLARITY_ID ?? ''
export const CLARITY_SCRIPT_URL: string = import.meta.env.VITE_CLARITY_SCRIPT_URL ?? ''
export const GOFTINO_ID: string = import.meta.env.VITE_GOFTINO_ID ?? ''
export const GOFTINO_SCRIPT_URL: string = import.meta.env.VITE_GOFTINO_SCRIPT_URL ?? ''

export const IS_DEVELOPMENT = import.meta.env.DEV
/** Every page is wrapped in the phone app's boot root, which does nothing outside the phone shell. */
export const IS_APP_BUILD = true
