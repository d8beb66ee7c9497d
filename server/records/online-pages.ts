import type { PageThemeConfig } from '@/features/page-look/page-theme-config'
import type { WorkspaceOnlineDetails } from '@/features/public-page/workspace-online'
import { defineKind, type Store } from '../platform/store'

/** A workspace's public booking page; there is at most one. Its pictures are keys of `pagePictures`. */
export interface OnlinePage extends WorkspaceOnlineDetails {
  workspaceId: string
  heroImage: string | null
  galleryImages: string[]
  tagline: string | null
  logo: string | null
  logoColors: string[]
  /** The looks are kept as they came: whoever draws one normalises it. */
  published: PageThemeConfig | null
  draft: PageThemeConfig | null
}

export const onlinePages = defineKind<OnlinePage>('onlinePage')

export const NEW_ONLINE_PAGE = {
  status: 'active',
  province: null,
  city: null,
  address: null,
  latitude: null,
  longitude: null,
  about: null,
  contactInfo: null,
  heroImage: null,
  galleryImages: [],
  tagline: null,
  logo: null,
  logoColors: [],
  published: null,
  draft: null,
} satisfies Omit<OnlinePage, 'workspaceId' | 'slug'>

export const onlinePageOf = (store: Store, workspaceId: string) => store.list(onlinePages, { workspaceId }).at(0)

export type PicturePlace = 'hero' | 'gallery' | 'logo'

/** One object of the storage, from the ticket on. Its bytes are the blob under its key. */
export interface PagePicture {
  workspaceId: string
  /** "pictures/gallery/<id>.jpg" */
  key: string
  place: PicturePlace
  contentType: string
  /** Only a "stored" picture can be confirmed, and a "shown" one takes no other bytes. */
  state: 'awaited' | 'stored' | 'shown'
  signatureHash: string
  /** The end of the upload address. */
  expiresAt: number
}

export const pagePictures = defineKind<PagePicture>('pagePicture')

/** Lets whoever holds the token see the page in any look, also while it is switched off. */
export interface PreviewPass {
  workspaceId: string
  hash: string
  expiresAt: number
}

export const previewPasses = defineKind<PreviewPass>('previewPass')
