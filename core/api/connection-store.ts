import { create } from 'zustand'

/** "unreachable": the device is online, but the server does not answer. */
export type ConnectionStatus = 'connected' | 'offline' | 'unreachable'

interface ConnectionState {
  status: ConnectionStatus
  setConnected(): void
  setOffline(): void
  setServerUnreachable(): void
}

/** The server's tests send a form's values without a browser. */
export const isBrowserOffline = () => globalThis.navigator?.onLine === false

/** Written only by the REST client and the token refresh. */
export const useConnectionStore = create<ConnectionState>()((set) => ({
  status: isBrowserOffline() ? 'offline' : 'connected',
  setConnected: () => set({ status: 'connected' }),
  setOffline: () => set({ status: 'offline' }),
  setServerUnreachable: () => set({ status: 'unreachable' }),
}))
