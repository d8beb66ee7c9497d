/** For the owner alone, or with at least one colleague. */
export type PurchaseIntent = 'solo' | 'team'

const CTA_LABELS = {
  team: { free: 'شروع رایگان با همکاران', paid: 'خرید با همکاران' },
  solo: { free: 'رایگان شروع کنید', paid: 'خرید اشتراک' },
} satisfies Record<PurchaseIntent, object>

/**
 * Only the exact text "team" selects a team. Null, an empty value or any other spelling means
 * solo.
 */
export const parseSubscriptionPurchaseIntent = (value: string | null | undefined): PurchaseIntent =>
  value === 'team' ? 'team' : 'solo'

/**
 * A solo purchase has 0 seats whatever the count says. A team has at least one whole seat: 0
 * becomes 1 and 3.9 becomes 3.
 */
export const resolvePurchaseUserCount = (intent: PurchaseIntent, count: number) =>
  intent === 'team' ? Math.max(1, Math.trunc(count)) : 0

export const getPurchaseIntentCtaLabel = (intent: PurchaseIntent, costsNothing: boolean) =>
  CTA_LABELS[intent][costsNothing ? 'free' : 'paid']
