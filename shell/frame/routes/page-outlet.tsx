import { ANYTHING, noteChange } from '@/core/api/changes'
import { usePath } from '@/core/router'
import { useNewDay } from '@/core/use-now'
import type { PageCode } from './page-source'

/** The layout stays mounted between its pages; the page starts afresh with every path, also for another record. */
export function PageOutlet({ Layout, Section, Page, entry }: PageCode) {
  const path = usePath()
  // Any label may say "today" or "in two days", so at midnight all is drawn again. The server counts days too.
  useNewDay(() => noteChange(ANYTHING))
  return (
    <Layout>
      <Section>
        <Page key={entry ?? path} />
      </Section>
    </Layout>
  )
}
