import type { ComponentProps } from 'react'
import { ToggleGroupItem } from '@/kit/forms/toggle-group'
import { cn } from '@/kit/foundation/cn'

interface MoveChipProps extends ComponentProps<typeof ToggleGroupItem> {
  /** Closed or taken, and still to be had. */
  isDoubtful: boolean
  /** Where the visit stands now. */
  isCurrent: boolean
}

/** A day or a time that the visit can move to. */
export function MoveChip({ isDoubtful, isCurrent, className, children, ...props }: MoveChipProps) {
  return (
    <ToggleGroupItem
      variant="outline"
      className={cn(
        'pressable relative rounded-lg px-0 data-pressed:border-solid',
        isDoubtful ? 'border-dashed text-ink-2' : 'bg-surface',
        className,
      )}
      {...props}
    >
      {children}
      {isCurrent && <span aria-hidden className="absolute end-1.5 top-1.5 size-1.5 rounded-full bg-current" />}
    </ToggleGroupItem>
  )
}
