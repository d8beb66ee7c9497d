/*
 * Reads the featured services and the deposit settings of a workspace for the service cards. The
 * hook goes through a module-wide cache keyed by workspace, so many cards can share one pair of
 * requests; signing out empties it.
 */
import { onSignOut } from '@/core/session/sign-out'
import { useRead } from '@/core/use-read'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import type { DepositSettingsAnswer } from '@/features/payments/deposit-settings'
import { depositsApi } from '@/features/payments/deposits-api'
import { workspaceOnlineApi } from '@/features/public-page/workspace-online-api'
import type { Service } from '../service'
import { depositLabel } from './deposit-label'

const FRESH_FOR_MS = 60_000

interface CardExtras {
  featured: Set<string>
  deposit: DepositSettingsAnswer | null
}

/**
 * Holds promises rather than results, so a card that asks while the requests still run joins them.
 */
const cache = new Map<string, { startedAt: number; extras: Promise<CardExtras> }>()

onSignOut(() => cache.clear())

/** The cards do without whatever cannot be read. */
async function readExtras(workspaceId: string): Promise<CardExtras> {
  // Each request has its own `catch`, so when one fails the other's answer is still used.
  const [page, deposit] = await Promise.all([
    workspaceOnlineApi.get(workspaceId).catch(() => null),
    depositsApi.getSettings(workspaceId).catch(() => null),
  ])
  return { featured: new Set(page?.theme?.published?.featured), deposit }
}

function cachedExtras(workspaceId: string) {
  const cached = cache.get(workspaceId)
  // The age counts from the start of the read: 59,999 ms is still fresh, 60,000 ms is not. A read
  // that failed is stored as null and is kept just as long.
  if (cached && Date.now() - cached.startedAt < FRESH_FOR_MS) return cached.extras
  const extras = readExtras(workspaceId)
  cache.set(workspaceId, { startedAt: Date.now(), extras })
  return extras
}

/** What the cards show of the public page and of the deposit policy. */
export function useServiceCardExtras() {
  const { data: extras } = useRead(cachedExtras, useWorkspaceId())
  return {
    isFeatured: (serviceId: string) => extras?.featured.has(serviceId) ?? false,
    depositLabel: (service: Service) => depositLabel(extras?.deposit, service),
  }
}
