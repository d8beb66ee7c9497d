/*
 * Turns one page record into the short text shown for each section of the overview, keyed by
 * section. Two helpers choose the brand and address texts by falling back step by step. The rest
 * are read straight from the record, with a stock text where a section is empty.
 */
import { normalizePageThemeConfig } from '@/features/page-look/normalize-page-theme-config'
import { getPageTheme } from '@/features/page-look/page-themes'
import { displayLink, publicPageUrl } from '../public-page-url'
import { CONTACT_CHANNELS, type WorkspaceOnline } from '../workspace-online'
import { SUMMARY_COPY } from './overview-copy'

function brandSummary({ theme, heroImage }: WorkspaceOnline) {
  // A missing part becomes an empty array, which flatMap drops, so a logo without a hero image
  // leaves one entry.
  const parts = [theme?.brand?.logo && SUMMARY_COPY.logo, heroImage && SUMMARY_COPY.hero].flatMap((part) => part || [])
  return theme?.brand?.tagline?.trim() || (parts.length > 0 ? SUMMARY_COPY.brandParts(parts) : SUMMARY_COPY.noBrand)
}

function addressSummary({ province, city, address, latitude, longitude }: WorkspaceOnline) {
  // Compared with null, not by truthiness, so a coordinate of 0 still counts as a point.
  const hasPoint = latitude != null && longitude != null
  const place = [province, city].filter(Boolean).join('، ')
  return place || address?.trim() || (hasPoint ? SUMMARY_COPY.pointOnly : SUMMARY_COPY.noAddress)
}

/** What each row of the overview says is set in its section. */
export function sectionSummaries(page: WorkspaceOnline) {
  // Null without a slug, and the slug row is then null too, not a stock text.
  const link = publicPageUrl(page)
  const contacts = CONTACT_CHANNELS.flatMap((channel) => page.contactInfo?.[channel] ?? []).length
  const photos = page.galleryImages?.length
  return {
    theme: getPageTheme(normalizePageThemeConfig(page.theme?.published)?.key).name,
    brand: brandSummary(page),
    gallery: photos ? SUMMARY_COPY.photos(photos) : SUMMARY_COPY.noPhotos,
    slug: link && displayLink(link),
    address: addressSummary(page),
    about: page.about?.trim().replace(/\s+/g, ' ') || SUMMARY_COPY.noAbout,
    contact: contacts ? SUMMARY_COPY.contacts(contacts) : SUMMARY_COPY.noContact,
  }
}
