/*
 * Stores the plans, then one active paid term for each of the two sample businesses. putPlan
 * widens a short sketch with monthly prices into a full plan row, and the terms point to a plan by
 * its planNumber. The amounts of the terms are written out, not computed, so a changed price in
 * PLANS has to be carried over to them by hand.
 */
import { seedId } from '../platform/ids'
import type { Store } from '../platform/store'
import { type Plan, plans, subscriptionTerms, TRIAL_PLAN_NUMBER } from '../records/subscriptions'
import type { Seed } from './context'
import { SAMPLE } from './sample'

const PLANS = [
  {
    planNumber: TRIAL_PLAN_NUMBER,
    name: 'trial',
    displayName: 'آزمایشی',
    base: 0,
    perStaff: 0,
    features: ['همهٔ امکانات برای ۳۰ روز'],
  },
  {
    planNumber: 2,
    name: 'basic',
    displayName: 'پایه',
    base: 290_000,
    perStaff: 60_000,
    features: ['تقویم و نوبت‌ها', 'پروندهٔ مشتری‌ها', 'نوبت‌دهی آنلاین'],
  },
  {
    planNumber: 3,
    name: 'professional',
    displayName: 'حرفه‌ای',
    base: 590_000,
    perStaff: 90_000,
    features: ['همهٔ امکانات پایه', 'بیعانه و فاکتور', 'پیامک خودکار', 'نظرسنجی'],
  },
]

type PlanSketch = Pick<Plan, 'planNumber' | 'name' | 'displayName'> &
  Partial<Plan> & { base: number; perStaff: number; features: string[] }

/** From the monthly prices: six months cost five and a half, a year costs ten. */
export function putPlan(store: Store, { base, perStaff, features, ...plan }: PlanSketch) {
  // The rest of the sketch is spread last, so a field given there wins over the derived one. The
  // features become one string of the form {"a","b"} with no escaping, so their names must not
  // contain double quotes.
  store.put(plans, {
    id: seedId(`plan/${plan.name}`),
    description: `{${features.map((feature) => `"${feature}"`).join(',')}}`,
    sortOrder: plan.planNumber,
    // The trial is given, not sold.
    isActive: plan.planNumber !== TRIAL_PLAN_NUMBER,
    basePriceMonthly: base,
    basePriceSixMonths: base * 5.5,
    basePriceYearly: base * 10,
    pricePerStaffMonthly: perStaff,
    pricePerStaffSixMonths: perStaff * 5.5,
    pricePerStaffYearly: perStaff * 10,
    ...plan,
  })
}

export const seedSubscriptions: Seed = ({ store, instant }) => {
  for (const plan of PLANS) putPlan(store, plan)

  const paidTerm = (fromDay: number, toDay: number) => {
    const startsAt = instant(fromDay, '10:00')
    return {
      status: 'active',
      autoRenew: false,
      discountAmount: 0,
      createdAt: startsAt,
      paidAt: startsAt,
      startsAt,
      endsAt: instant(toDay, '10:00'),
    } as const
  }
  // A year of 365 days on the professional plan: 590,000 × 10 for the base plus 10 users × 90,000
  // × 10 makes 14,900,000.
  store.put(subscriptionTerms, {
    ...paidTerm(-125, 240),
    workspaceId: SAMPLE.businessA.id,
    planNumber: 3,
    billingCycle: 'yearly',
    userCount: 10,
    totalAmount: 14_900_000,
  })
  // 180 days on the basic plan: 290,000 × 5.5 = 1,595,000, and no users to add.
  store.put(subscriptionTerms, {
    ...paidTerm(-10, 170),
    workspaceId: SAMPLE.businessB.id,
    planNumber: 2,
    billingCycle: 'six_months',
    userCount: 0,
    totalAmount: 1_595_000,
  })
}
