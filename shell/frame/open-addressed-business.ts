import { replace } from '@/core/router/history'
import { moveTabTo } from '@/core/workspace/workspace-store'
import { readBusinessAddress } from '@/device/business-address'

/** A notice, and some banks on the way back, open in a tab of their own, whose address names its business. */
export function openAddressedBusiness() {
  const { path, workspaceId } = readBusinessAddress(window.location.href)
  if (!workspaceId) return
  moveTabTo(workspaceId)
  replace(path)
}
