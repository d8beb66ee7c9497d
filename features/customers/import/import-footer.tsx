import type { ComponentProps } from 'react'
import { DetailFooter, StickyFooterSpacer } from '@/kit/chrome/sticky-footer'
import { cn } from '@/kit/foundation/cn'

interface ImportFooterProps extends ComponentProps<'div'> {
  spacerClassName?: string
}

/** It stays in reach on wide screens too: the list above it is thousands of pixels long. */
export function ImportFooter({ spacerClassName, className, ...props }: ImportFooterProps) {
  return (
    <>
      <StickyFooterSpacer className={spacerClassName} />
      <DetailFooter
        className={cn('lg:sticky lg:-mx-1 lg:flex-col lg:bg-canvas lg:px-1 lg:py-3', className)}
        {...props}
      />
    </>
  )
}
