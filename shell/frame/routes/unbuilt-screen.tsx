/*
 * Draws a notice titled after the page at the current address. A back button, with /home as its
 * fallback, is added only where the layout is not the dashboard.
 */
import { Hourglass } from 'lucide-react'
import { resolvePage } from '@/core/router/resolve-page'
import { isPage, usePath, useRouter } from '@/core/router/route-context'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { goBackOr } from '@/shell/base/route-history'
import { layoutOf } from './page-table'
import { pageTitleOf } from './page-title'
import { ROUTE_COPY } from './route-copy'

export function UnbuiltScreen() {
  const path = usePath()
  const router = useRouter()
  // The layout table is keyed by page names such as "/orders/_/complete", and whatever it does not
  // list counts as "dashboard". An address with a real id in it would be misjudged, so it is
  // resolved to its page first.
  const hasChrome = layoutOf(resolvePage(path, isPage)?.page ?? path) === 'dashboard'

  return (
    <div data-slot="unbuilt-screen">
      <AppEmptyState
        className="min-h-[60dvh]"
        icon={Hourglass}
        title={pageTitleOf(path, isPage)}
        description={ROUTE_COPY.unbuilt}
        action={
          !hasChrome && (
            <Button variant="neutral" onClick={() => goBackOr(router, '/home')}>
              {ROUTE_COPY.goBack}
            </Button>
          )
        }
      />
    </div>
  )
}
