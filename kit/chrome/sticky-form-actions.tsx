import type { ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'
import { measureBottomBar } from './bottom-bars'
import { StickyFooterSpacer } from './sticky-footer'

/**
 * A form's buttons in a row at the end; on phones the submit button fills it. Large letters have no room for a row:
 * there the buttons stand under each other, the submit button first.
 * Unlike `StickyFooter` it is opaque and brings its own spacer.
 */
export function StickyFormActions({ children, className }: { children?: ReactNode; className?: string }) {
  return (
    <>
      <StickyFooterSpacer />
      <div
        ref={measureBottomBar}
        className={cn(
          'fixed inset-x-0 bottom-0 z-40 border-t bg-canvas pb-safe lg:static lg:z-auto lg:border-t-0 lg:bg-transparent lg:pb-0',
          className,
        )}
      >
        <div
          className={cn(
            'mx-auto flex max-w-app items-center justify-end gap-2 px-4 py-3 max-lg:*:[[type=submit]]:flex-1 lg:px-0 lg:pt-4 lg:pb-0',
            'large-text:flex-col large-text:items-stretch large-text:*:[[type=button]]:order-last',
          )}
        >
          {children}
        </div>
      </div>
    </>
  )
}
