import { tabStore } from '@/core/local-store'
import { currentPlace, replace } from '@/core/router/history'
import { TAB_WORKSPACE_KEY } from '@/core/session/storage-keys'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { readBusinessAddress } from '@/device/business-address'

/** A browser opens a notice in a new tab, whose address names the business that the tab is to work in. */
export function enterNamedBusiness() {
  const { path, workspaceId } = readBusinessAddress(currentPlace().address)
  if (!workspaceId) return
  tabStore.set(TAB_WORKSPACE_KEY, workspaceId)
  void useWorkspaceStore.persist.rehydrate()
  replace(path)
}
