/*
 * Draws an on/off switch on Base UI's primitive: the root is a real button styled as the track,
 * and the thumb inside it slides along the inline axis. The primitive puts data-checked on both
 * parts, and the colours and the thumb's position follow that attribute.
 */
import { Switch as Primitive } from '@base-ui/react/switch'
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { SMALL_CONTROL, type WithClassName } from './control-styles'

/**
 * Track, padding and thumb offset belong together: in sm the 14 px thumb, moved by 12 px, ends at
 * 26 of the 28 px that the padding leaves in a 32 px track.
 */
const SWITCH_SIZES = {
  default: { track: 'h-7 w-12 px-[3px]', thumb: 'size-5 data-checked:start-5' },
  sm: { track: 'h-5 w-8 px-0.5', thumb: 'size-3.5 data-checked:start-3' },
}

type SwitchProps = Omit<WithClassName<ComponentProps<typeof Primitive.Root>>, 'onCheckedChange'> & {
  size?: keyof typeof SWITCH_SIZES
  onCheckedChange?: (checked: boolean) => void
}

export function Switch({ size = 'default', onCheckedChange, className, ...props }: SwitchProps) {
  return (
    <Primitive.Root
      nativeButton
      render={<button type="button" />}
      data-slot="switch"
      data-size={size}
      onCheckedChange={(checked) => onCheckedChange?.(checked)}
      className={cn(
        SMALL_CONTROL,
        'rounded-full border-transparent bg-line-strong transition data-checked:bg-ink',
        // At half strength the ink of "on" is the grey of "off", and staff may only look at most switches.
        'data-checked:disabled:opacity-75',
        SWITCH_SIZES[size].track,
        className,
      )}
      {...props}
    >
      <Primitive.Thumb
        data-slot="switch-thumb"
        className={cn(
          'pointer-events-none relative start-0 rounded-full bg-surface shadow-[0_1px_2px_rgb(0_0_0/0.2)] transition-[inset-inline-start] forced-colors:border',
          SWITCH_SIZES[size].thumb,
        )}
      />
    </Primitive.Root>
  )
}
