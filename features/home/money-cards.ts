import { createSlot } from '@/shell/base/feature-slot'

/** The SMS-wallet and subscription cards of owners and admins. */
export const MoneyCards = createSlot<{ place: 'home' | 'tools' }>()
