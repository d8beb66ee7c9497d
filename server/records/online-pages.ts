import { defineKind } from '../platform/store'

/** A workspace's public booking page; there is at most one. */
export interface OnlinePage {
  workspaceId: string
  slug: string | null
  status: 'active' | 'inactive'
}

export const onlinePages = defineKind<OnlinePage>('onlinePage')
