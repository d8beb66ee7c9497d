import type { ReactNode } from 'react'
import { AppHeader, type FlowProgress } from '@/kit/chrome/app-header'
import { useBottomBarHeight } from '@/kit/chrome/bottom-bars'
import { StickyFooter } from '@/kit/chrome/sticky-footer'

/** The header has a back button or a close button. */
type FlowPageProps = { title: string; children?: ReactNode } & (
  | { onBack: () => void }
  | { onClose: () => void; progress?: FlowProgress }
)

/** A page of the flow layout, which draws no bar of its own: the header over one narrow column. */
export function FlowPage({ children, ...header }: FlowPageProps) {
  return (
    <>
      <AppHeader {...header} variant={'onClose' in header ? 'flow' : 'child'} contentClassName="max-w-2xl" />
      <div className="mx-auto flex w-full max-w-2xl flex-col gap-6 px-4 pt-5 lg:pb-10">{children}</div>
    </>
  )
}

/** The main button under whatever must be read before pressing it. The page keeps as much room free as they take. */
export function FlowFooter({ children }: { children: ReactNode }) {
  const height = useBottomBarHeight()
  return (
    <>
      <div aria-hidden className="shrink-0 lg:hidden" style={{ height }} />
      {/* Also on a desk's screen a long page must not hide its button. Enlarged, what is to be read could fill a phone's. */}
      <StickyFooter className="large-text:-mx-4 large-text:static lg:sticky lg:z-40 lg:-mx-4 lg:-mt-3 lg:bg-canvas lg:px-4 lg:py-3">
        <div className="mx-auto flex w-full max-w-160 flex-col gap-2">{children}</div>
      </StickyFooter>
    </>
  )
}
