import { useEffect, useState } from 'react'
import { onSignOut } from '@/core/session/sign-out'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import type { DepositSettingsAnswer } from '@/features/payments/deposit-settings'
import { depositsApi } from '@/features/payments/deposits-api'
import { workspaceOnlineApi } from '@/features/public-page/workspace-online-api'
import type { Service } from '../service'
import { depositLabel } from './deposit-label'

const FRESH_FOR_MS = 60_000

interface CardExtras {
  workspaceId: string
  featured: Set<string>
  deposit: DepositSettingsAnswer | null
}

const cache = new Map<string, { startedAt: number; extras: Promise<CardExtras> }>()

onSignOut(() => cache.clear())

/** The cards do without whatever cannot be read. */
async function readExtras(workspaceId: string): Promise<CardExtras> {
  const [page, deposit] = await Promise.all([
    workspaceOnlineApi.get(workspaceId).catch(() => null),
    depositsApi.getSettings(workspaceId).catch(() => null),
  ])
  return { workspaceId, featured: new Set(page?.theme?.published?.featured), deposit }
}

function cachedExtras(workspaceId: string) {
  const cached = cache.get(workspaceId)
  if (cached && Date.now() - cached.startedAt < FRESH_FOR_MS) return cached.extras
  const extras = readExtras(workspaceId)
  cache.set(workspaceId, { startedAt: Date.now(), extras })
  return extras
}

/** What the cards show of the public page and of the deposit policy. */
export function useServiceCardExtras() {
  const workspaceId = useWorkspaceStore((state) => state.selectedWorkspace?.id)
  const [loaded, setLoaded] = useState<CardExtras | null>(null)

  useEffect(() => {
    if (!workspaceId) return
    let isWanted = true
    void cachedExtras(workspaceId).then((extras) => isWanted && setLoaded(extras))
    return () => {
      isWanted = false
    }
  }, [workspaceId])

  const extras = loaded?.workspaceId === workspaceId ? loaded : null
  return {
    isFeatured: (serviceId: string) => extras?.featured.has(serviceId) ?? false,
    depositLabel: (service: Service) => depositLabel(extras?.deposit, service),
  }
}
