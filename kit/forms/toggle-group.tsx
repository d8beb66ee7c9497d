/*
 * Draws a set of toggles of which one or several can be pressed. The group keeps the pressed
 * values as a list in either mode, hands that list to Base UI, and shares its look and focus
 * settings with the items through a context. A press on an item comes back through the primitive
 * to the group, which stores or reports the new list.
 */
import { ToggleGroup as Primitive } from '@base-ui/react/toggle-group'
import { type ComponentProps, type CSSProperties, createContext, use, useState } from 'react'
import { cn } from '@/kit/foundation/cn'
import { type Direction, DirectionProvider, useDirection } from '@/kit/foundation/direction-provider'
import { Toggle, type ToggleProps } from './toggle'

interface ToggleGroupStyle extends Pick<ToggleProps, 'variant' | 'size'> {
  /** The gap between items in steps of 4 px; at 0 they join into one bar. */
  spacing?: number
  /** Off, every item is a stop of the Tab key and the arrow keys do nothing. */
  rovingFocus?: boolean
  orientation?: 'horizontal' | 'vertical'
}

/** `chosen` is set in a single-choice group only, whose items are radios. */
const ToggleGroupContext = createContext<ToggleGroupStyle & { chosen?: string[] }>({})

type ToggleGroupChoice =
  | { type?: 'single'; value?: string; defaultValue?: string; onValueChange?: (value: string) => void }
  | { type: 'multiple'; value?: string[]; defaultValue?: string[]; onValueChange?: (value: string[]) => void }

type ToggleGroupProps = Omit<ComponentProps<'div'>, 'defaultValue' | 'dir'> &
  ToggleGroupStyle &
  ToggleGroupChoice & { disabled?: boolean; dir?: Direction; loop?: boolean }

/**
 * Brings both modes to one shape: 'a' becomes ['a'], a list stays a list, and an undefined or
 * empty value becomes [], with nothing pressed.
 */
const asList = (value: string | string[] = []) => [value].flat().filter(Boolean)

export function ToggleGroup({
  type,
  value,
  defaultValue,
  onValueChange,
  variant,
  size,
  spacing = 0,
  rovingFocus = true,
  orientation,
  loop = true,
  dir,
  className,
  style,
  onKeyDown,
  ...props
}: ToggleGroupProps) {
  const [ownValue, setOwnValue] = useState(defaultValue)
  const pressed = asList(value ?? ownValue)
  const multiple = type === 'multiple'

  function change(next: string[]) {
    // A controlled group stores nothing itself: the press shows once the parent passes the new
    // value.
    if (value === undefined) setOwnValue(next)
    // Callers get the shape of their mode: the whole list for multiple, its first entry otherwise.
    if (type === 'multiple') onValueChange?.(next)
    else onValueChange?.(next[0] ?? '')
  }

  return (
    <DirectionProvider dir={useDirection(dir)}>
      <ToggleGroupContext
        value={{ variant, size, spacing, rovingFocus, orientation, chosen: multiple ? undefined : pressed }}
      >
        <Primitive
          role={multiple ? 'group' : 'radiogroup'}
          data-slot="toggle-group"
          data-variant={variant}
          data-size={size}
          data-spacing={spacing}
          dir={dir}
          multiple={multiple}
          orientation={orientation}
          loopFocus={loop}
          value={pressed}
          onValueChange={change}
          onKeyDown={(event) => {
            onKeyDown?.(event)
            // Withholds Base UI's arrow-key handling. The items do the other half with tabIndex 0,
            // so both must follow the same flag.
            if (!rovingFocus) event.preventBaseUIHandler()
          }}
          style={{ '--gap': spacing, ...style } as CSSProperties}
          className={cn(
            'flex w-fit items-center gap-[calc(var(--gap)*0.25rem)] rounded-full large-text:items-stretch',
            'data-[orientation=vertical]:flex-col data-[orientation=vertical]:items-stretch',
            className,
          )}
          {...props}
        />
      </ToggleGroupContext>
    </DirectionProvider>
  )
}

/**
 * Only the outer ends of a joined bar are rounded, and an outlined item after the first drops the
 * border towards its neighbour, or two borders would lie side by side.
 */
const JOINED = {
  horizontal: 'rounded-none first:rounded-s-full last:rounded-e-full not-first:data-[variant=outline]:border-s-0',
  vertical: 'rounded-none first:rounded-t-xl last:rounded-b-xl not-first:data-[variant=outline]:border-t-0',
}

export function ToggleGroupItem({ className, ...props }: ToggleProps & { value: string }) {
  // Outside a group the context is empty: no radio role is set, nothing is joined, and the item's
  // own variant and size apply.
  const group = use(ToggleGroupContext)
  // The group's choice wins over the item's. It is passed after the spread props below, which
  // would otherwise put the item's own back.
  const variant = group.variant ?? props.variant
  const size = group.size ?? props.size
  return (
    <Toggle
      data-slot="toggle-group-item"
      data-variant={variant}
      data-size={size}
      data-spacing={group.spacing}
      {...(group.chosen && {
        role: 'radio',
        'aria-checked': group.chosen.includes(props.value),
        'aria-pressed': undefined,
      })}
      {...(group.rovingFocus === false && { tabIndex: 0 })}
      className={cn(
        'w-auto min-w-0 shrink-0 focus:z-10',
        group.spacing === 0 && JOINED[group.orientation ?? 'horizontal'],
        className,
      )}
      {...props}
      variant={variant}
      size={size}
    />
  )
}
