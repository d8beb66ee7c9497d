import type { ComponentProps, MouseEvent } from 'react'
import { cn } from '@/kit/foundation/cn'

export function Label({ className, onMouseDown, ...props }: ComponentProps<'label'>) {
  function handleMouseDown(event: MouseEvent<HTMLLabelElement>) {
    if ((event.target as Element).closest('button, input, select, textarea')) return
    onMouseDown?.(event)
    // A double click would select the text around the label.
    if (event.detail > 1) event.preventDefault()
  }

  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the caller names the control or puts it inside
    <label
      data-slot="label"
      className={cn(
        'flex select-none items-center gap-2 font-medium text-sm/normal',
        'in-data-[disabled=true]:pointer-events-none in-data-[disabled=true]:opacity-50',
        'peer-disabled:cursor-not-allowed peer-disabled:opacity-50 peer-data-disabled:cursor-not-allowed peer-data-disabled:opacity-50',
        className,
      )}
      onMouseDown={handleMouseDown}
      {...props}
    />
  )
}
