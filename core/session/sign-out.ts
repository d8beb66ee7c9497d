import { createListeners } from '../listeners'

/**
 * "chosen" when the owner wants to leave the device, which then keeps nothing of theirs. Any other end, such as a
 * renewal that was refused, says nothing about the work that still waits on the phone: it stays for their next sign-in.
 */
export type SignOutReason = 'chosen' | 'ended'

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
