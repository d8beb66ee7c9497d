import { isNativeApp } from '@/core/app-info'
import { whenHistoryRests } from '@/core/router/history'
import { pathOf } from '@/core/router/resolve-page'
import { useAuthStore } from '@/core/session/auth-store'
import { selectedWorkspaceId } from '@/core/workspace/workspace-store'
import { type PendingPayment, savePendingPayment } from './pending-payment'

/** Call it at the press. The result says whether the payer is still on that page, in that business. */
export function watchPayer(workspaceId = selectedWorkspaceId()) {
  const path = pathOf(window.location.pathname)
  // A sign-out waits for the start of the payment, while business and address still stand.
  const isStaying = () => !useAuthStore.getState().isLoading
  return () => isStaying() && selectedWorkspaceId() === workspaceId && pathOf(window.location.pathname) === path
}

/** The longest wait for a bank's page, in a browser that does not say when its stop button was pressed. */
const LONGEST_TRIP_MS = 30_000

/**
 * The browser's back button brings the page back frozen as it left, and its stop button leaves it standing; the phone app
 * opens the bank beside the panel.
 */
function whenShownAgain() {
  return new Promise<void>((resolve) => {
    const shown = new AbortController()
    const end = () => {
      shown.abort()
      resolve()
    }
    // Also another step in the panel ends the trip: a bank's page that comes late would take away what is done by then.
    const stay = () => {
      end()
      window.stop()
    }
    const { signal } = shown
    window.addEventListener('pageshow', ({ persisted }) => persisted && end(), { signal })
    if (isNativeApp()) document.addEventListener('visibilitychange', () => document.hidden || end(), { signal })
    else if (window.navigation) window.navigation.addEventListener('navigateerror', stay, { signal })
    else setTimeout(end, LONGEST_TRIP_MS)
  })
}

interface Trip<Started> {
  /** Noted for the page that the bank sends the payer back to. */
  payment?: Omit<PendingPayment, 'startedAt'>
  start: () => Promise<Started>
  /** The bank's page; none for a payment that was taken without a gateway. */
  addressOf: (started: Started) => string | null | undefined
  isPayerThere: () => boolean
  onLeaving?: (started: Started) => void
}

/**
 * The one way to the bank: notes the payment, starts it and sends the whole page there, unless the payer has gone
 * elsewhere meanwhile. "returned" comes only once the payer is back on this very page, so whoever awaits it stays busy:
 * a second start would make worthless what is being paid at the bank. A start without a gateway is given back.
 */
export async function payAtGateway<Started extends object>(trip: Trip<Started>) {
  const { payment, start, addressOf, isPayerThere, onLeaving } = trip
  if (!isPayerThere()) return 'abandoned'
  if (payment) savePendingPayment({ ...payment, startedAt: Date.now() })
  const started = await start()
  const address = addressOf(started)
  if (!address) return started
  // The step back of a sheet that has just closed would call off the way to the bank.
  await new Promise<void>(whenHistoryRests)
  if (!isPayerThere()) return 'abandoned'
  onLeaving?.(started)
  window.location.assign(address)
  await whenShownAgain()
  return 'returned'
}
