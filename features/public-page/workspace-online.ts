import type { PageThemeConfig } from '@/features/page-look/page-theme-config'

export const GALLERY_MAX = 20
export const LOGO_COLORS_MAX = 6
export const TAGLINE_MAX = 80
/** Of a picked file, before it is compressed. */
export const PICTURE_MAX_BYTES = 10 * 1024 * 1024

export const LOGO_TYPES = ['image/jpeg', 'image/jpg', 'image/png', 'image/webp']
/** For the main image and the gallery. */
export const PHOTO_TYPES = [...LOGO_TYPES, 'image/gif']

/** In the order in which saved entries are listed. */
export const CONTACT_CHANNELS = ['instagram', 'phoneCall', 'whatsapp', 'telegramId', 'baleId', 'eitaaId'] as const
export type ContactChannel = (typeof CONTACT_CHANNELS)[number]

/** These hold mobile numbers, the others account ids. */
export const isPhoneChannel = (channel: ContactChannel) => channel === 'phoneCall' || channel === 'whatsapp'

/** A list that would be empty is left out. */
export type ContactInfo = Partial<Record<ContactChannel, string[]>>

export interface PageBrand {
  tagline?: string | null
  /** A full address, unlike the keys of the other pictures. */
  logo?: string | null
  /** As #rrggbb, the most frequent first. */
  logoColors?: string[]
}

/** The looks are as they were stored: read them through `normalizePageThemeConfig`. */
export interface WorkspaceOnlineTheme {
  brand: PageBrand
  /** The look that customers see. */
  published: PageThemeConfig | null
  /** Null when there are no unpublished changes. */
  draft: PageThemeConfig | null
}

export type WorkspaceOnlineStatus = 'active' | 'inactive'

/** What the owner says about the business, and whether the page is shown. */
export interface WorkspaceOnlineDetails {
  status: WorkspaceOnlineStatus
  slug: string | null
  province: string | null
  city: string | null
  address: string | null
  latitude: number | null
  longitude: number | null
  about: string | null
  contactInfo: ContactInfo | null
}

/** Null clears a field. */
export type WorkspaceOnlineUpdate = Partial<WorkspaceOnlineDetails>

/** A workspace's public booking page. Its pictures are storage keys or full addresses: see `getImageUrl`. */
export interface WorkspaceOnline extends WorkspaceOnlineDetails {
  id: string
  heroImage: string | null
  galleryImages?: string[]
  theme: WorkspaceOnlineTheme
  /** Where the theme editor starts while there is neither a draft nor a published look. */
  recommendedTheme: PageThemeConfig | null
  businessCategory?: string
}

export interface ImageUploadTicket {
  /** Signed in its query, so it must never be logged whole. */
  uploadUrl: string
  key: string
}

export interface PagePreviewToken {
  token: string
  previewUrl: string
  expiresIn?: number
  ttl?: number
  expiresAt?: string
}

export interface PageThemeNeighbors {
  city: string
  /** Of the looks of the city's other pages. */
  fingerprints: string[]
}
