/*
 * Fills the store with customers: six named ones for particular situations, then the people of a
 * fixed list, whose ids, phones and ages follow from their position in it. With `manyCustomers`
 * on, business A is topped up by mixing first and last names from the same list. Ids come from
 * `seedId`, so `guest` can point at a listed person without reading the store.
 */
import { MINUTE } from '../platform/clock'
import { seedId } from '../platform/ids'
import { type Customer, customers, NEW_CUSTOMER } from '../records/customers'
import { type Seed, seededPicker } from './context'
import { CUSTOMERS, SAMPLE } from './sample'

/**
 * The total to reach, not the number to add: 30 are listed before the top-up, so 2,970 more are
 * made.
 */
const MANY = 3000

/**
 * Append here rather than insert: the position sets a person's id, phone and creation day, so a
 * new entry in the middle shifts those of everyone after it.
 */
const PEOPLE: [firstName: string, lastName: string, more?: Partial<Customer>][] = [
  ['زهرا', 'اکبری', { birthDate: '1368-02-11' }],
  ['فاطمه', 'رحیمی'],
  ['سمیرا', 'کاظمی', { notes: 'فقط عصرها می‌تواند بیاید.' }],
  ['نازنین', 'تهرانی', { email: 'nazanin@example.com', birthDate: '1374-08-21' }],
  ['مینا', 'سلطانی'],
  ['هانیه', 'مرادی', { birthDate: '1379-11-03' }],
  ['سارا', 'بهرامی'],
  ['یاسمن', 'امینی', { notes: 'ناخن‌هایش شکننده است؛ سوهان برقی نزنید.' }],
  ['شقایق', 'نجفی'],
  ['آرزو', 'حیدری', { birthDate: '1365-06-30' }],
  ['پگاه', 'رستمی', { email: 'pegah.rostami@example.com' }],
  ['غزل', 'طاهری'],
  ['مونا', 'اسدی'],
  ['کیمیا', 'زمانی', { birthDate: '1381-01-17' }],
  ['صدف', 'ملکی'],
  ['نسرین', 'باقری', { notes: 'مادر خانم کیمیا زمانی؛ معمولاً با هم می‌آیند.' }],
  ['الناز', 'شاهین'],
  ['مهناز', 'افشاری', { birthDate: '1356-09-08' }],
  ['درسا', 'کیانی'],
  ['فاطمه‌زهرا', 'میرحسینی اصفهانی'],
  ['سپیده', 'داوودی', { email: 'sepideh@example.com' }],
  ['ندا', 'فلاحی'],
  ['حدیث', 'عزیزی'],
  ['آتنا', 'سعیدی', { birthDate: '1377-04-25' }],
  ['ریحانه', 'توکلی'],
  ['گلناز', 'پارسا'],
]

/**
 * Four digits here and seven from `phoneAt`, which run from 2,000,000 to 8,999,999. Index 0 gets
 * 0912 and 2,738,517. The named customers' numbers go on with 111 after the prefix, so they cannot
 * clash.
 */
const PREFIXES = ['0912', '0935', '0919', '0937', '0910', '0901']

// The multiplier shares no factor with the modulus, so no two indexes get the same digits.
const phoneAt = (index: number) =>
  `${PREFIXES[index % PREFIXES.length]}${2_000_000 + (((index + 1) * 738_517) % 7_000_000)}`

/** The customers of business A that the sample's visits are spread over. */
export const VISITING_CUSTOMER_IDS = PEOPLE.map((_, index) => seedId(`customer/${index}`))

/**
 * Wraps around the 26 people, so `guest(26)` is `guest(0)` again.
 */
export const guest = (index: number) => VISITING_CUSTOMER_IDS[index % VISITING_CUSTOMER_IDS.length] ?? ''

export const seedCustomers: Seed = ({ store, instant, manyCustomers }) => {
  // `more` is spread last and wins over the defaults, which is how one customer ends up in
  // business B.
  const add = (
    { id, firstName, lastName, phone }: Omit<typeof CUSTOMERS.regular, 'fullName'>,
    createdAt: number,
    more?: Partial<Customer>,
  ) =>
    store.put(customers, {
      ...NEW_CUSTOMER,
      id,
      workspaceId: SAMPLE.businessA.id,
      firstName,
      lastName,
      phone,
      createdAt,
      ...more,
    })
  const daysAgo = (days: number) => instant(-days, '12:10')

  add(CUSTOMERS.regular, daysAgo(390), {
    email: 'leila.mohammadi@example.com',
    birthDate: '1370-05-14',
    notes: 'به آمونیاک حساسیت دارد. رنگ همیشگی‌اش قهوه‌ای شکلاتی است.',
  })
  add(CUSTOMERS.withoutVisits, daysAgo(1))
  add(CUSTOMERS.inactive, daysAgo(380), { isActive: false, notes: 'به شیراز نقل مکان کرده است.' })
  add(CUSTOMERS.blocked, daysAgo(200), { onlineBookingBlocked: true, notes: 'دو بار بی‌خبر نیامده است.' })
  add(CUSTOMERS.deleted, daysAgo(300), { deletedAt: daysAgo(90) })
  add(CUSTOMERS.ofBusinessB, daysAgo(30), { workspaceId: SAMPLE.businessB.id })

  for (const [index, [firstName, lastName, more]] of PEOPLE.entries()) {
    // The first person was added 360 days ago and the 26th 85 days ago. A 34th would be dated in
    // the future.
    add(
      { id: seedId(`customer/${index}`), firstName, lastName, phone: phoneAt(index) },
      daysAgo(360 - index * 11),
      more,
    )
  }

  if (!manyCustomers) return
  const pick = seededPicker(7)
  // Counted after the customers above are stored. The deleted one is not in this list.
  const missing = MANY - store.list(customers, { workspaceId: SAMPLE.businessA.id }).length
  const importedAt = daysAgo(410)
  // Indexes go on where the list stops, so the new ids and phones differ from those of the listed
  // people.
  for (let index = PEOPLE.length; index < PEOPLE.length + missing; index++) {
    const person = {
      id: seedId(`customer/${index}`),
      firstName: pick(PEOPLE)[0],
      lastName: pick(PEOPLE)[1],
      phone: phoneAt(index),
    }
    // A minute apart, so no two share a creation time. The whole import spans about two days and
    // stays older than the regular customer's 390 days.
    add(person, importedAt + index * MINUTE)
  }
}
