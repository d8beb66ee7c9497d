/*
 * Fills the store with the service catalogue: the categories first, then one service for each row
 * of OFFERS, then a link row for each member who performs it. A row holds only what sets a service
 * apart, and seedServices puts the common defaults around it. Service, category and member ids
 * come from the sample constants, which lets the seeded visits refer to the same records.
 */
import { seedId } from '../platform/ids'
import { megaCategories, type Service, services, staffServices } from '../records/services'
import type { Seed } from './context'
import { CATEGORIES, SAMPLE, SERVICES, TEAM } from './sample'

const { hair, nails, skin, lashes } = CATEGORIES
const { maryam, sara, elham, negar, parisa, shirin, mahsa } = TEAM
const ownerInB = { memberId: SAMPLE.businessB.ownerMemberId }
const inB = { workspaceId: SAMPLE.businessB.id }

/**
 * The last element is spread over the defaults at the end, so it can replace them, even the
 * workspace: inB is how the two lash rows land in business B. An empty staff list is allowed and
 * gives a service without link rows, as for faceMassage.
 */
type Offer = [
  service: { id: string; name: string },
  category: { id: string },
  minutes: number,
  price: number,
  staff: { memberId: string }[],
  more?: Partial<Service>,
]

const OFFERS: Offer[] = [
  [SERVICES.haircut, hair, 45, 650_000, [maryam, sara], { description: 'مشاوره، شست‌وشو و کوتاهی متناسب با فرم صورت' }],
  [SERVICES.blowDry, hair, 30, 400_000, [sara, elham]],
  [
    SERVICES.rootColour,
    hair,
    90,
    1_400_000,
    [maryam, elham],
    { description: 'با رنگ بدون آمونیاک، تا سه سانتی‌متر ریشه' },
  ],
  [
    SERVICES.highlights,
    hair,
    180,
    4_500_000,
    [maryam, elham],
    { priceType: 'starting_at', minNoticeMinutes: 1440, bufferAfterMinutes: 15 },
  ],
  [
    SERVICES.keratin,
    hair,
    150,
    0,
    [elham],
    { priceType: 'in_person', description: 'قیمت پس از دیدن قد و حجم مو گفته می‌شود' },
  ],
  [SERVICES.updo, hair, 60, 1_800_000, [maryam], { isActive: false }],
  [SERVICES.manicure, nails, 50, 480_000, [negar, parisa]],
  [SERVICES.gelPolish, nails, 60, 620_000, [negar, parisa]],
  [SERVICES.pedicure, nails, 60, 750_000, [parisa]],
  [SERVICES.facial, skin, 75, 1_250_000, [shirin], { description: 'بخور، لایه‌برداری، تخلیه و ماسک آبرسان' }],
  [SERVICES.threading, skin, 30, 280_000, [shirin, mahsa]],
  [SERVICES.faceMassage, skin, 30, 550_000, []],
  [SERVICES.lashLift, lashes, 60, 950_000, [ownerInB], inB],
  [SERVICES.browLift, lashes, 45, 800_000, [ownerInB], inB],
]

export const seedServices: Seed = ({ store, instant }) => {
  const createdAt = instant(-400, '11:00')
  for (const category of Object.values(CATEGORIES)) store.put(megaCategories, { ...category, createdAt })

  for (const [service, category, estimatedDuration, estimatedPrice, staff, more] of OFFERS) {
    // The workspace is read back from the stored row because the row's extras may have changed it.
    // The links below must carry the same workspace as their service.
    const { id: serviceId, workspaceId } = store.put(services, {
      ...service,
      workspaceId: SAMPLE.businessA.id,
      description: '',
      estimatedDuration,
      priceType: 'fixed',
      estimatedPrice,
      megaCategoryId: category.id,
      isActive: true,
      onlineBookable: true,
      minNoticeMinutes: null,
      bufferAfterMinutes: null,
      deletedAt: null,
      createdAt,
      ...more,
    })
    for (const { memberId: userId } of staff) {
      // The id depends only on service and member, so a member may stand only once in a row's
      // staff list.
      store.put(staffServices, {
        id: seedId(`staff-service/${serviceId}/${userId}`),
        workspaceId,
        serviceId,
        userId,
        isActive: true,
        createdAt,
      })
    }
  }
}
