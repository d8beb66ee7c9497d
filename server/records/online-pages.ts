import type { PageThemeConfig, WorkspaceOnlineDetails } from '@/features/public-page/workspace-online'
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
