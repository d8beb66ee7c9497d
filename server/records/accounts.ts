import { defineKind, type Store } from '../platform/store'

export interface Account {
  phone: string
  firstName: string | null
  lastName: string | null
  email: string | null
  /** False for somebody whom an owner added by phone number and who has not come yet. */
  hasSignedIn: boolean
  /** Where the first sign-in came from: campaign parameters, referrer, landing page. */
  signupSource?: Record<string, string>
}

export const accounts = defineKind<Account>('account', { unique: ({ phone }) => phone })

export function ensureAccount(store: Store, phone: string) {
  return (
    store.findUnique(accounts, phone) ??
    store.put(accounts, { phone, firstName: null, lastName: null, email: null, hasSignedIn: false })
  )
}

export function fullNameOf({ firstName, lastName }: { firstName: string | null; lastName: string | null }) {
  return `${firstName ?? ''} ${lastName ?? ''}`.trim()
}
