/*
 * Tells the visitor that an address leads nowhere and links to /home. The page source also uses it
 * for a page name without a module, and it brings its own main element because an unresolved
 * address gets no layout.
 */
import { SearchX } from 'lucide-react'
import { Link } from '@/core/router'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ROUTE_COPY } from './route-copy'

export function NotFoundScreen() {
  return (
    <main className="grid min-h-safe-screen place-items-center">
      <AppEmptyState
        icon={SearchX}
        title={ROUTE_COPY.notFound}
        description={ROUTE_COPY.notFoundHint}
        action={
          <Button asChild>
            <Link href="/home">{ROUTE_COPY.goHome}</Link>
          </Button>
        }
      />
    </main>
  )
}
