import { usePath, useQuery, useRouter } from '@/core/router'
import { currentPlace } from '@/core/router/history'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { requestLeave } from '@/shell/base/leave-guards'
import { previousRoute } from '@/shell/base/route-history'
import { addressAbove, parentOf } from './shell-breadcrumbs'

/** Marks a history entry reached from its child. Going back from it would lead down again, and round for ever. */
const CLIMBED = 'climbed'

/** Leaves the page: back to where the user came from, else up to its parent. */
export function useHeaderBack() {
  const router = useRouter()
  const path = usePath()
  const query = useQuery()
  const { isOwner } = useWorkspaceAccess()
  return () =>
    requestLeave(() => {
      if (previousRoute() !== null && currentPlace().usr !== CLIMBED) router.back()
      else router.push(addressAbove(parentOf(path, isOwner), query), { usr: CLIMBED })
    })
}
