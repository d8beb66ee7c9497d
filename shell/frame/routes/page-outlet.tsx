import { usePath } from '@/core/router'
import type { PageCode } from './page-source'

/** The layout stays mounted between its pages; the page starts afresh with every path, also for another record. */
export function PageOutlet({ Layout, Section, Page, entry }: PageCode) {
  const path = usePath()
  return (
    <Layout>
      <Section>
        <Page key={entry ?? path} />
      </Section>
    </Layout>
  )
}
