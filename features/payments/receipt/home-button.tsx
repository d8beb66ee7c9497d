import { tabStore } from '@/core/local-store'
import { SPLASH_SHOWN_KEY } from '@/core/session/storage-keys'
import { useSubscriptionStore } from '@/features/billing/subscription-store'
import { Button, type ButtonProps } from '@/kit/actions/button'
import { RECEIPT_COPY } from './receipt-copy'

/** A payment may have changed the subscription, so the panel starts afresh: its splash reads everything again. */
export function leaveForHome() {
  tabStore.set(SPLASH_SHOWN_KEY, null)
  useSubscriptionStore.getState().markStale()
  window.location.assign('/')
}

export function HomeButton(props: Pick<ButtonProps, 'variant' | 'size'>) {
  return (
    <Button {...props} onClick={leaveForHome}>
      {RECEIPT_COPY.home}
    </Button>
  )
}
