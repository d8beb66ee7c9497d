import { useQuery, useRouter } from '@/core/router'
import { safePanelPath } from '@/core/safe-panel-path'
import { goBackOr } from '@/shell/base/route-history'

/** The way out of a form page: to the address's `returnTo` when that lies inside the panel, else back. */
export function useFormExit(fallback: string) {
  const router = useRouter()
  const safeReturnTo = safePanelPath(useQuery().get('returnTo'))
  return () => (safeReturnTo ? router.replace(safeReturnTo) : goBackOr(router, fallback))
}
