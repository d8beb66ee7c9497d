import { type ComponentProps, useMemo } from 'react'
import { cn } from '@/kit/foundation/cn'
import { mergeRefs } from '@/kit/foundation/merge-refs'
import { measureBottomBar } from './bottom-bars'

/** Floats over the content below 1024 px, main button first; from there it is a row in the flow of the page. */
export const stickyFooterClassName = [
  'fixed inset-x-0 bottom-0 z-40 flex flex-col gap-2 border-t bg-canvas/95 px-4 pt-3 pb-[calc(env(safe-area-inset-bottom)+0.75rem)]',
  'max-lg:backdrop-blur-md max-lg:*:data-[variant=default]:order-first',
  'lg:static lg:z-auto lg:flex-row lg:border-t-0 lg:bg-transparent lg:p-0',
].join(' ')

export const detailFooterClassName = stickyFooterClassName

/** Goes before a floating bar, so that the bar never covers the end of the content. Two buttons need `h-32`. */
export function StickyFooterSpacer({ className }: { className?: string }) {
  return <div aria-hidden data-slot="bar-spacer" className={cn('h-24 shrink-0 lg:hidden', className)} />
}

export function StickyFooter({ className, ref, ...props }: ComponentProps<'div'>) {
  const barRef = useMemo(() => mergeRefs(ref, measureBottomBar), [ref])
  return <div ref={barRef} data-slot="sticky-footer" className={cn(stickyFooterClassName, className)} {...props} />
}

export function DetailFooter(props: ComponentProps<'div'>) {
  return <StickyFooter data-slot="detail-footer" {...props} />
}
