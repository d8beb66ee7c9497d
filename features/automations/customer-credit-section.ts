import { lazyPart } from '@/core/lazy-part'

/** A customer's credit wallet and vouchers, on the profile. */
export const CustomerCreditSection = lazyPart(() =>
  import('./profile-credits/profile-credits').then((code) => code.ProfileCredits),
)
