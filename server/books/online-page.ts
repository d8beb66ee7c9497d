/*
 * Puts a business's public page online, checks edits to it and builds the answers that describe
 * it. `enrolPage` creates the page once, and `updatePage` then merges validated changes into the
 * stored record. Until a theme is published, a look drawn from the business name stands in, both
 * in the page's own answer and when neighbouring pages are compared. Uniqueness of slugs is
 * checked here against the store before each write that sets one.
 */
import { z } from 'zod'
import { composeSettings, pageThemeFingerprint } from '@/features/page-look/compose-choices'
import { normalizePageThemeConfig } from '@/features/page-look/normalize-page-theme-config'
import type { PageThemeConfig } from '@/features/page-look/page-theme-config'
import { randomComposeChoices } from '@/features/page-look/random-compose-choices'
import { seededRandom } from '@/features/page-look/seeded-random'
import {
  CONTACT_CHANNELS,
  isPhoneChannel,
  type PageThemeNeighbors,
  type WorkspaceOnline,
  type WorkspaceOnlineTheme,
  type WorkspaceOnlineUpdate,
} from '@/features/public-page/workspace-online'
import {
  workspaceOnlineAddressSchema,
  workspaceOnlineSlugSchema,
} from '@/features/public-page/workspace-online-schemas'
import { refuse } from '../platform/answers'
import { mobileField, readInput } from '../platform/input'
import type { Settings } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { NEW_ONLINE_PAGE, type OnlinePage, onlinePageOf, onlinePages } from '../records/online-pages'
import { CITIES_BY_PROVINCE } from '../records/places'
import { type Workspace, workspaces } from '../records/workspaces'

const PAGE_COPY = {
  notSetUp: 'صفحهٔ اختصاصی هنوز فعال نشده است.',
  exists: 'صفحهٔ اختصاصی قبلاً فعال شده است.',
  noFields: 'چیزی برای ذخیره فرستاده نشد.',
  slugTaken: 'این نشانی را صفحهٔ دیگری گرفته است.',
  unknownCity: 'این شهر در فهرست شهرهای استان نیست.',
  aboutLong: 'متن «درباره» بیش از اندازه بلند است.',
}

type Page = Stored<OnlinePage>

const { slug: slugField, status: statusField } = workspaceOnlineSlugSchema.shape
const { address, latitude, longitude } = workspaceOnlineAddressSchema.shape

/**
 * A change may name some channels and leave out others. `updatePage` merges only the top level, so
 * a sent `contactInfo` replaces the earlier one whole, channels left out included.
 */
const contactLists = Object.fromEntries(
  CONTACT_CHANNELS.map((channel) => {
    // Trimming comes before the length check, so an entry of blanks counts as empty and fails.
    const entry = isPhoneChannel(channel) ? mobileField : z.string().trim().min(1).max(200)
    return [channel, z.array(entry).max(50).optional()]
  }),
)

/** Each field by itself; `updatePage` checks how they go together. */
export const pageChanges = z
  .object({
    status: statusField,
    slug: z.nullable(slugField),
    province: z.string().max(100).nullable(),
    city: z.string().max(100).nullable(),
    address,
    latitude,
    longitude,
    about: z.string().max(20_000, PAGE_COPY.aboutLong).nullable(),
    contactInfo: z.object(contactLists).nullable(),
  })
  .partial()

export const enrolledPageOf = (store: Store, workspaceId: string) =>
  onlinePageOf(store, workspaceId) ?? refuse(402, 'WORKSPACE_ONLINE_NOT_SETUP', PAGE_COPY.notSetUp)

/** A slug is unique over all businesses; a page's own counts as free. */
export const isSlugFree = (store: Store, slug: string, workspaceId: string) =>
  store.list(onlinePages, { slug }).every((page) => page.workspaceId === workspaceId)

/** The page is shown at once, under a slug like "salon-1004" that the owner can change. */
export function enrolPage(store: Store, { id: workspaceId, businessType }: Stored<Workspace>) {
  if (onlinePageOf(store, workspaceId)) refuse(409, 'WORKSPACE_ONLINE_ALREADY_EXISTS', PAGE_COPY.exists)
  // A missing type and 'other' both fall back to 'page', giving "page-1001".
  const stem = businessType && businessType !== 'other' ? businessType : 'page'
  let number = 1001
  // Counting starts at 1001 each time, so a number that has become free is used again: with 1001
  // and 1003 taken, the result is 1002.
  while (!isSlugFree(store, `${stem}-${number}`, workspaceId)) number++
  return store.put(onlinePages, { ...NEW_ONLINE_PAGE, workspaceId, slug: `${stem}-${number}` })
}

/** Changes the given fields only; null clears one. */
export function updatePage(store: Store, page: Page, update: WorkspaceOnlineUpdate) {
  const changes: WorkspaceOnlineUpdate = readInput(pageChanges, update)
  // Every field is optional in `pageChanges`, so an empty change passes the schema and has to be
  // stopped here. A field sent as null still counts as a change.
  if (Object.keys(changes).length === 0) refuse(400, 'NO_FIELDS_TO_UPDATE', PAGE_COPY.noFields)
  if (changes.slug && !isSlugFree(store, changes.slug, page.workspaceId)) {
    refuse(400, 'SLUG_ALREADY_EXISTS', PAGE_COPY.slugTaken)
  }
  // The merge comes before the place check because a change may carry only one half of the pair: a
  // new province alone is tested against the stored city, and refused if that city is not in its
  // list. With either one empty the test is skipped; a province absent from the map fails it.
  const next = { ...page, ...changes }
  const { province, city } = readInput(workspaceOnlineAddressSchema, next)
  if (province && city && !CITIES_BY_PROVINCE.get(province)?.includes(city)) {
    refuse(400, 'VALIDATION_ERROR', PAGE_COPY.unknownCity)
  }
  return store.put(onlinePages, next)
}

/** What a page wears until a look is published: one of its own, drawn from its name, that needs no photo. */
export function recommendedLookOf({ name }: Workspace): PageThemeConfig {
  // The name is the only thing that varies here and nothing is stored, so renaming the business
  // can change its look.
  const choices = randomComposeChoices({ random: seededRandom(name), content: { galleryCount: 0, hasCover: false } })
  return { key: 'compose', settings: { compose: composeSettings(choices) } }
}

/** The looks that the other pages of the same city wear. */
export function neighboursOf(store: Store, { id, city }: Page): PageThemeNeighbors {
  // A page without a city has no neighbours. Its own record is left out, or it would be compared
  // with itself.
  const others = city ? store.list(onlinePages, { city, status: 'active' }).filter((page) => page.id !== id) : []
  // A neighbour without a usable published look counts with its recommended one, so each neighbour
  // yields a fingerprint. Equal looks are not merged.
  const lookOf = ({ published, workspaceId }: Page) =>
    normalizePageThemeConfig(published) ?? recommendedLookOf(store.linked(workspaces, workspaceId))
  return { city: city ?? '', fingerprints: others.map((page) => pageThemeFingerprint(lookOf(page))) }
}

export function themeAnswer({ outsideOrigin }: Settings, page: Page): WorkspaceOnlineTheme {
  const { tagline, logo, logoColors, published, draft } = page
  // A page without a logo keeps its empty value here instead of getting an address that ends in
  // "null".
  return { brand: { tagline, logo: logo && `${outsideOrigin}/${logo}`, logoColors }, published, draft }
}

/**
 * Hero and gallery pictures go out as stored keys, while `themeAnswer` turns the logo into a full
 * address.
 */
export function pageAnswer(store: Store, settings: Settings, page: Page): WorkspaceOnline {
  const { id, slug, status, province, city, address, latitude, longitude, about, contactInfo } = page
  const workspace = store.linked(workspaces, page.workspaceId)
  return {
    ...{ id, slug, status, province, city, address, latitude, longitude, about, contactInfo },
    heroImage: page.heroImage,
    galleryImages: page.galleryImages,
    theme: themeAnswer(settings, page),
    recommendedTheme: recommendedLookOf(workspace),
    businessCategory: workspace.businessType ?? undefined,
  }
}
