import { installFlightMode } from '../shared/flight-mode'

/** Flight mode refuses new requests; a pulled cable also breaks the live stream that is open. */
export function installNetworkCable() {
  installFlightMode()
  const send = window.fetch
  window.fetch = (input, init) => {
    if (!String(input).endsWith('/app/live')) return send(input, init)
    const cable = new AbortController()
    window.addEventListener('offline', () => cable.abort(new TypeError('network error')), { once: true })
    return send(input, { ...init, signal: AbortSignal.any([cable.signal, init?.signal ?? []].flat()) })
  }
}
