import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'

export type MessageAlign = 'start' | 'end'

/** One row of a conversation. The owner's stand at the start, the assistant's at the end. */
export function Message({ align = 'start', className, ...props }: ComponentProps<'div'> & { align?: MessageAlign }) {
  return (
    <div
      data-slot="message"
      data-align={align}
      className={cn('group/message flex w-full min-w-0 gap-2 data-[align=end]:flex-row-reverse', className)}
      {...props}
    />
  )
}

export function MessageContent({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      data-slot="message-content"
      className={cn(
        'wrap-break-word flex w-full min-w-0 flex-col items-start gap-2.5 group-data-[align=end]/message:items-end',
        className,
      )}
      {...props}
    />
  )
}
