import { afterPaint } from '@/core/after-paint'
import { getErrorMessage } from '@/core/errors/error-message'
import { currentPlace, type Place, replace } from '@/core/router/history'
import { pathOf } from '@/core/router/resolve-page'
import { isAboutRecord } from '@/core/router/route-context'
import { watchSession } from '@/core/session/sign-out'
import { showErrorToast } from '@/core/toast'
import { loadAndSelectWorkspace } from '@/core/workspace/session-loading'
import type { WorkspaceEntry } from '@/core/workspace/workspace'
import { beginSwitch, endSwitch, useWorkspaceSwitch } from '@/shell/base/workspace-switch'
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

/** The old page goes at once; should the new business not open, it comes back and a toast says why. */
export async function switchWorkspace({ id, name, role }: WorkspaceEntry) {
  // The closing menu answers the tap; taking the old page away with it would hold it back on a slow phone.
  await afterPaint()
  const isSameSession = watchSession()
  const isAwaited = beginSwitch(id)
  let leftPlace: Place | null = null
  try {
    await loadAndSelectWorkspace(id)
    const place = currentPlace()
    const next = addressInOther(place.address, role === 'owner')
    if (isAwaited() && useWorkspaceSwitch.getState().isLeaving && next !== place.address) {
      leftPlace = place
      replace(next)
    }
  } catch (failure) {
    if (isSameSession()) showErrorToast(SWITCHER_COPY.failed(name, getErrorMessage(failure)), 'workspace-switch')
  }
  if (isAwaited()) endSwitch(leftPlace)
}
