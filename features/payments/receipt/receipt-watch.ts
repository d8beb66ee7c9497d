/*
 * Keeps the state of one receipt in a store and decides when its payment is asked for again. Each
 * load ends in schedule, which sets at most one timer; the timer runs poll, and poll loads again.
 * This goes on while the payment is processing, the page is visible and the series has polls left.
 * A load by the user resets the count, and stopping cancels the timer and discards answers still
 * on their way.
 */
import { createStore } from 'zustand'
import { getErrorMessage } from '@/core/errors/error-message'
import { trackEvent } from '@/core/telemetry/session-recording'
import type { LegacyPayment } from '@/features/billing/legacy-payment'

export const FIRST_POLL_GAP_MS = 5000
const POLL_GAP_GROWTH = 1.5
const LONGEST_POLL_GAP_MS = 15_000
/**
 * With the growing gaps, a full series lasts 338,750 ms when answers take no time.
 */
const MAX_POLLS = 24

interface ReceiptState {
  payment: LegacyPayment | null
  error: string | null
  isLoading: boolean
  isRefreshing: boolean
  /** Further polls are to come. */
  isPolling: boolean
}

export const trackedMethodOf = (payment: LegacyPayment) => payment.paymentMethod || 'unknown'

/** Loads one payment, and polls while the bank is processing it and somebody is looking. */
export function createReceiptWatch(find: () => Promise<LegacyPayment>) {
  const store = createStore<ReceiptState>()(() => ({
    payment: null,
    error: null,
    isLoading: true,
    isRefreshing: false,
    isPolling: false,
  }))
  let watching: AbortSignal | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  let polls = 0

  const isProcessing = () => store.getState().payment?.status === 'processing'
  const isHidden = () => document.visibilityState === 'hidden'

  function cancelTimer() {
    clearTimeout(timer)
    timer = undefined
  }

  // On a hidden page isPolling stays true though no timer runs, because the return to the page
  // continues the series. The ??= keeps a timer that is already set, so two overlapping loads do
  // not start two chains.
  function schedule() {
    const isPolling = isProcessing() && polls < MAX_POLLS
    store.setState({ isPolling })
    if (!isPolling || isHidden()) cancelTimer()
    else timer ??= setTimeout(poll, Math.min(FIRST_POLL_GAP_MS * POLL_GAP_GROWTH ** polls, LONGEST_POLL_GAP_MS))
  }

  function poll() {
    cancelTimer()
    // Both the timer and the visibility event lead here, so the conditions are tested again.
    if (isHidden() || !isProcessing() || polls >= MAX_POLLS) return
    // Counted before the load, so the gap after the first poll is 5000 × 1.5 = 7500.
    polls++
    void load({ isRefreshing: true })
  }

  async function load(meanwhile: Partial<ReceiptState>) {
    const signal = watching
    if (signal?.aborted) return
    store.setState({ ...meanwhile, error: null })
    // A rejection becomes an error text with a null payment. Since null is not processing, a
    // failed load also ends the polling.
    const found = await find().then(
      (payment) => ({ payment, error: null }),
      (error) => ({ payment: null, error: getErrorMessage(error) }),
    )
    // The stop may have come during the wait. The signal was taken before it, so a later start
    // cannot revive this load.
    if (signal?.aborted) return
    store.setState({ ...found, isLoading: false, isRefreshing: false })
    if (found.payment) trackEvent(`payment_receipt_view_${found.payment.status}_${trackedMethodOf(found.payment)}`)
    schedule()
  }

  /** A load by the user starts a new series of polls. */
  function loadAnew(meanwhile: Partial<ReceiptState>) {
    polls = 0
    return load(meanwhile)
  }

  return {
    store,
    reload: () => loadAnew({ isLoading: true }),
    refresh: () => loadAnew({ isRefreshing: true }),

    /** Returns the function that stops it. */
    start() {
      const controller = new AbortController()
      watching = controller.signal
      // On hiding this only cancels the timer; on return it asks at once.
      document.addEventListener('visibilitychange', poll)
      void loadAnew({ isLoading: true })
      return () => {
        controller.abort()
        document.removeEventListener('visibilitychange', poll)
        cancelTimer()
      }
    },
  }
}
