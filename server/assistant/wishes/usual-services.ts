/*
 * Holds a starter list of services for each business type and turns its compact rows into objects
 * that carry a category id. One export gives the list of a single type, falling back to 'other'
 * when the type is null; the other joins the lists of all types. Both go through the same `read`,
 * so their items have the same shape.
 */
import type { BusinessType } from '@/features/onboarding/business-types'
import { CATEGORIES } from '../../seed/sample'

/**
 * Minutes and price are both plain numbers, so the compiler won't notice if they are swapped.
 */
type Usual = [name: string, minutes: number, price: number, category: keyof typeof CATEGORIES]

/**
 * `satisfies` makes a missing business type or an unknown category a compile error. A row's
 * category is independent of its type: salon rows use hair, lashes and makeup.
 */
const TABLE = {
  barber: [
    ['اصلاح مو', 30, 250_000, 'barber'],
    ['اصلاح ریش', 20, 150_000, 'barber'],
    ['شست‌وشو و حالت مو', 20, 120_000, 'barber'],
    ['گریم داماد', 120, 3_000_000, 'barber'],
  ],
  salon: [
    ['کوتاهی مو', 45, 600_000, 'hair'],
    ['براشینگ', 30, 400_000, 'hair'],
    ['رنگ مو', 120, 2_000_000, 'hair'],
    ['اصلاح صورت و ابرو', 30, 300_000, 'lashes'],
    ['میکاپ', 90, 2_500_000, 'makeup'],
  ],
  nail: [
    ['مانیکور', 45, 450_000, 'nails'],
    ['پدیکور', 60, 700_000, 'nails'],
    ['ژلیش', 60, 600_000, 'nails'],
    ['کاشت ناخن', 120, 1_200_000, 'nails'],
    ['ترمیم ناخن', 90, 800_000, 'nails'],
  ],
  lash: [
    ['اکستنشن مژه', 120, 1_500_000, 'lashes'],
    ['ترمیم مژه', 60, 800_000, 'lashes'],
    ['لیفت مژه', 60, 900_000, 'lashes'],
    ['لیفت ابرو', 45, 700_000, 'lashes'],
  ],
  spa: [
    ['ماساژ آرام‌بخش', 60, 1_200_000, 'massage'],
    ['ماساژ سنگ داغ', 75, 1_600_000, 'massage'],
    ['ماساژ سر و گردن', 30, 600_000, 'massage'],
    ['اسکراب بدن', 45, 900_000, 'massage'],
  ],
  clinic: [
    ['مشاورهٔ پوست', 20, 400_000, 'skin'],
    ['پاکسازی پوست', 60, 1_200_000, 'skin'],
    ['لیزر موهای زائد', 45, 1_500_000, 'skin'],
    ['میکرونیدلینگ', 60, 2_500_000, 'skin'],
  ],
  other: [
    ['مشاوره', 30, 300_000, 'other'],
    ['جلسهٔ یک‌ساعته', 60, 600_000, 'other'],
    ['جلسهٔ دوساعته', 120, 1_100_000, 'other'],
  ],
} satisfies Record<BusinessType, Usual[]>

/**
 * The first barber row becomes minutes 30, price 250000 and the id of CATEGORIES.barber.
 */
const read = ([name, minutes, price, category]: Usual) => ({
  name,
  minutes,
  price,
  categoryId: CATEGORIES[category].id,
})

/** What a business of this type usually offers, with a duration and a price to start from. */
export const usualServicesOf = (type: BusinessType | null) => (TABLE[type ?? 'other'] as Usual[]).map(read)

/**
 * Built once on load, in table order and without removing duplicates, whereas usualServicesOf
 * makes new objects on each call.
 */
export const ALL_USUAL_SERVICES = (Object.values(TABLE) as Usual[][]).flat().map(read)
