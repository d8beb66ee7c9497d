/*
 * Starts the app: the document-wide listeners first, then the router, then the React tree once the
 * router's promise resolves. RootErrorBoundary stands outside the router, so a failure while
 * drawing either the router or a page reaches it.
 */
import '@/kit/theme.css'
import { StrictMode } from 'react'
import { createRoot } from 'react-dom/client'
import { followSignOutOfOtherTabs } from '@/core/api/token-refresh'
import { createPageRouter } from '@/core/router/page-router'
import { followTextSize } from '@/kit/foundation/follow-text-size'
import { connectFeatures } from './connect-features'
import { openAddressedBusiness } from './open-addressed-business'
import { RootDocument } from './root/root-document'
import { RootErrorBoundary } from './root-error-boundary'
import { PageOutlet } from './routes/page-outlet'
import { pageSource } from './routes/page-source'

// openAddressedBusiness must come before the router is created: it selects the business named in
// the address and replaces that address with the plain path.
connectFeatures()
openAddressedBusiness()
followSignOutOfOtherTabs()
followTextSize()

// Not a top-level await: the first page's code imports this very chunk and would wait for it for ever.
createPageRouter(pageSource).then((PageRouter) =>
  createRoot(document.getElementById('root') as HTMLElement).render(
    <StrictMode>
      <RootErrorBoundary>
        <PageRouter>
          {(code) => (
            <RootDocument>
              <PageOutlet {...code} />
            </RootDocument>
          )}
        </PageRouter>
      </RootErrorBoundary>
    </StrictMode>,
  ),
)
