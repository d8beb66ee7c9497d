import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'

/** A small note under a send or confirm action. */
export function SendNote({ className, ...props }: ComponentProps<'p'>) {
  return <p data-slot="send-note" className={cn('text-body-sm text-ink-2', className)} {...props} />
}
