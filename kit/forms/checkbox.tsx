/*
 * Dresses Base UI's checkbox in the kit's classes and gives it a single `checked` prop with three
 * states. The mixed state is translated on the way in, and a change comes back as a plain boolean.
 */
import { Checkbox as Primitive } from '@base-ui/react/checkbox'
import { Check } from 'lucide-react'
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { SMALL_CONTROL, type WithClassName } from './control-styles'

/**
 * These three are taken out so that they can be declared again with the types below.
 */
type CheckboxProps = Omit<
  WithClassName<ComponentProps<typeof Primitive.Root>>,
  'checked' | 'indeterminate' | 'onCheckedChange'
> & {
  checked?: boolean | 'indeterminate'
  /**
   * Gets only the next state, not the event details that Base UI passes along.
   */
  onCheckedChange?: (checked: boolean) => void
}

export function Checkbox({ checked, onCheckedChange, className, ...props }: CheckboxProps) {
  // Base UI takes the mixed state as a separate flag, so `checked` is sent as false beside it.
  const indeterminate = checked === 'indeterminate'
  return (
    <Primitive.Root
      nativeButton
      render={<button type="button" />}
      data-slot="checkbox"
      checked={indeterminate ? false : checked}
      indeterminate={indeterminate}
      onCheckedChange={(next) => onCheckedChange?.(next)}
      className={cn(
        SMALL_CONTROL,
        'size-5 justify-center rounded-sm border-line-strong bg-surface text-ink transition duration-fast',
        'data-checked:border-ink! data-checked:bg-ink data-checked:text-on-ink group-has-disabled/field:opacity-50',
        className,
      )}
      {...props}
    >
      <Primitive.Indicator data-slot="checkbox-indicator" className="grid place-content-center">
        <Check className="size-4" />
      </Primitive.Indicator>
    </Primitive.Root>
  )
}
