import { usePath } from '@/core/router'
import type { PageCode } from './page-source'

/** The layout stays mounted between its pages; the page starts afresh with every path, also for another record. */
export function PageOutlet({ Layout, Page, entry }: PageCode) {
  const path = usePath()
  return (
    <Layout>
      <Page key={entry ?? path} />
    </Layout>
  )
}
