import { replace } from '@/core/router/history'
import { moveTabTo } from '@/core/workspace/workspace-store'
import { readBusinessAddress } from '@/device/business-address'

/** A browser opens a notice in a tab of its own, whose address names the business that the notice is about. */
export function openAddressedBusiness() {
  const { path, workspaceId } = readBusinessAddress(window.location.href)
  if (!workspaceId) return
  moveTabTo(workspaceId)
  replace(path)
}
