/*
 * A text area that grows with its content from a minimum height; the caller's classes come last,
 * so they win over these.
 */
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { FIELD_BOX } from './control-styles'

export function Textarea({ className, ...props }: ComponentProps<'textarea'>) {
  return (
    <textarea
      data-slot="textarea"
      className={cn(FIELD_BOX, 'field-sizing-content block min-h-24 resize-none px-3.5 py-3', className)}
      {...props}
    />
  )
}
