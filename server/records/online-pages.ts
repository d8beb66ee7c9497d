import type { WorkspaceOnlineTheme } from '@/features/public-page/workspace-online'
import { defineKind } from '../platform/store'

/** A workspace's public booking page; there is at most one. */
export interface OnlinePage {
  workspaceId: string
  slug: string | null
  status: 'active' | 'inactive'
  /** Absent until a look is saved. */
  theme?: WorkspaceOnlineTheme
}

export const onlinePages = defineKind<OnlinePage>('onlinePage')
