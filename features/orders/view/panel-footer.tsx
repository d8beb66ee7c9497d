import type { ReactNode } from 'react'
import { Link } from '@/core/router'
import { Button } from '@/kit/actions/button'
import { orderPath } from '../order-paths'
import { VIEW_COPY } from './order-view-copy'

interface PanelFooterProps {
  orderId: string
  onClose?: () => void
  /** The stage's buttons. */
  children?: ReactNode
}

/** Stays at the bottom of the side panel, so that neither the next step nor the way out needs scrolling. */
export function PanelFooter({ orderId, onClose, children }: PanelFooterProps) {
  return (
    <div className="sticky bottom-0 z-10 -mx-4 mt-auto flex flex-col gap-2 border-t bg-canvas px-4 py-2">
      {children && <div className="pt-1">{children}</div>}
      <div className="-mx-2 flex items-center justify-between">
        <Button asChild variant="text" size="sm" className="px-3 text-ink-2">
          <Link href={orderPath(orderId)}>{VIEW_COPY.openPage}</Link>
        </Button>
        {onClose && (
          <Button type="button" variant="text" size="sm" className="px-3 text-ink-2" onClick={() => onClose()}>
            {VIEW_COPY.closePanel}
          </Button>
        )}
      </div>
    </div>
  )
}
