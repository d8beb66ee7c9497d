import { createSlot } from '@/shell/base/feature-slot'

/** A customer's credit wallet and vouchers, on the profile. */
export const CustomerCreditSection = createSlot(() =>
  import('./profile-credits/profile-credits').then((code) => code.ProfileCredits),
)
