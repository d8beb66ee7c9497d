// A device's network switch. It cuts the API only: a shell loads the panel's own files from its disk, so the browser's
// offline switch would not do. It is kept in a cookie, which a reloaded page can read before any other code runs.
const COOKIE = 'simulated-flight-mode'

export const isFlightModeOn = () => document.cookie.includes(`${COOKIE}=1`)

export function setFlightMode(isOn: boolean) {
  // biome-ignore lint/suspicious/noDocumentCookie: the Cookie Store API answers too late for the first request
  document.cookie = `${COOKIE}=${Number(isOn)}; path=/`
  window.dispatchEvent(new Event(isOn ? 'offline' : 'online'))
}

export function installFlightMode() {
  const realFetch = window.fetch.bind(window)
  Object.defineProperty(navigator, 'onLine', { get: () => !isFlightModeOn(), configurable: true })
  window.fetch = (input, init) => {
    const { pathname } = new URL(input instanceof Request ? input.url : input, location.href)
    const isCut = isFlightModeOn() && pathname.startsWith('/api/')
    return isCut ? Promise.reject(new TypeError('Failed to fetch')) : realFetch(input, init)
  }
}
