import { afterPaint } from '@/core/after-paint'
import { replace } from '@/core/router/history'
import { pathOf } from '@/core/router/resolve-page'
import { isAboutRecord } from '@/core/router/route-context'
import { watchSession } from '@/core/session/sign-out'
import { showErrorToast } from '@/core/toast'
import type { WorkspaceEntry } from '@/core/workspace/workspace'
import { selectedWorkspaceId } from '@/core/workspace/workspace-store'
import { openWorkspace } from '@/shell/base/workspace-switch'
import { SWITCHER_COPY } from './chrome-copy'
import { parentOf } from './shell-breadcrumbs'

/** Queries that name nothing of a business's own. */
const SHARED_IDS = ['planId']

/** The page to show in another business: it has no such record. */
export function addressInOther(address: string, isOwner: boolean): string {
  const path = pathOf(address)
  if (isAboutRecord(address)) return parentOf(path, isOwner)
  const queries = [...new URL(address, 'http://panel').searchParams.keys()]
  return queries.some((name) => /id$|number$/i.test(name) && !SHARED_IDS.includes(name)) ? path : address
}

export async function switchWorkspace({ id, name, role }: WorkspaceEntry) {
  // The closing menu answers the tap; taking the old page away with it would hold it back on a slow phone.
  await afterPaint()
  const isSameSession = watchSession()
  const isOther = id !== selectedWorkspaceId()
  await openWorkspace(id, (failure, left) => {
    if (!isSameSession()) return
    if (failure !== null) return void showErrorToast(SWITCHER_COPY.failed(name, failure), 'workspace-switch')
    const next = addressInOther(left, role === 'owner')
    // The onboarding may be on its way home already, and its own address would call it back.
    if (isOther && next !== left) replace(next)
  })
}
