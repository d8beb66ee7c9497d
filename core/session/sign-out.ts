import { createListeners } from '../listeners'
import type { SignOutReason } from './auth-store'

const emptyings = createListeners<SignOutReason>()
let signOuts = 0

/**
 * Whatever keeps a person's data in memory registers its emptying here, beside its own definition,
 * so that the next person in the same tab finds nothing. Returns the function that takes it off the list.
 */
export const onSignOut = emptyings.add

/** Take it before waiting for something, ask it before storing the result: false once a sign-out came between. */
export function watchSession(): () => boolean {
  const seen = signOuts
  return () => seen === signOuts
}

/** The auth store's `logout` calls this; nothing else does. */
export function emptyAfterSignOut(reason: SignOutReason = 'ended') {
  signOuts++
  emptyings.tell(reason)
}
