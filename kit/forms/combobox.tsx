/*
 * Dresses the parts of the Base UI combobox in the kit's classes and gives them `data-slot` names
 * that surrounding styles select on. Open state, typed text and chosen values live in the
 * primitive root, which the parts read for themselves. The field is either a single input with
 * buttons or a box of chips with a bare input inside; in the second case the box's ref also serves
 * as the list's anchor. Both inputs pass their key events through the same wrapper.
 */
import { Combobox as Primitive } from '@base-ui/react/combobox'
import { Check, ChevronDown, X } from 'lucide-react'
import { type ComponentProps, type ElementType, type ReactNode, useRef } from 'react'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import {
  OPTION,
  OPTION_GROUP_LABEL,
  OPTION_POPUP,
  OPTION_POPUP_MOTION,
  OPTION_SEPARATOR,
  type WithClassName,
} from './control-styles'
import { InputGroup, InputGroupAddon, InputGroupButton, InputGroupInput } from './input-group'

const COMBOBOX_COPY = { open: 'نمایش گزینه‌ها', clear: 'پاک کردن', remove: 'حذف' }

/**
 * Base UI also accepts a function of the part's state as `className`. Narrowing it to a string is
 * what lets `cn` merge it with the classes here.
 */
type PartProps<Part extends ElementType> = WithClassName<ComponentProps<Part>>

export const Combobox = Primitive.Root

// These two parts draw no element of their own, so they get one that takes no room to carry their slot name.
export function ComboboxValue(props: Primitive.Value.Props) {
  return (
    <span data-slot="combobox-value" className="contents">
      <Primitive.Value {...props} />
    </span>
  )
}

export function ComboboxCollection(props: Primitive.Collection.Props) {
  return (
    <div data-slot="combobox-collection" className="contents">
      <Primitive.Collection {...props} />
    </div>
  )
}

export function ComboboxTrigger({ children, ...props }: PartProps<typeof Primitive.Trigger>) {
  return (
    <Primitive.Trigger data-slot="combobox-trigger" {...props}>
      {children}
      <ChevronDown className="pointer-events-none size-4 text-ink-2" />
    </Primitive.Trigger>
  )
}

type InputKeyHandler = Primitive.Input.Props['onKeyDown']

/** Base UI empties a closed combobox on Escape, but here that key (and a phone's back) belongs to the sheet. */
const keepingChoice =
  (onKeyDown: InputKeyHandler): InputKeyHandler =>
  (event) => {
    // Runs first, so a caller's handler sees each key, Escape included.
    onKeyDown?.(event)
    // Read before Base UI handles the key, so it tells the state in which Escape was pressed. With
    // the list open, Escape goes through and closes it. With the list closed, only Base UI's own
    // handling is skipped; the event still bubbles to whatever holds the combobox.
    const isClosed = event.currentTarget.getAttribute('aria-expanded') === 'false'
    if (event.key === 'Escape' && isClosed) event.preventBaseUIHandler()
  }

type ComboboxInputProps = PartProps<typeof Primitive.Input> & {
  showTrigger?: boolean
  showClear?: boolean
  children?: ReactNode
}

/**
 * `className` styles the box around the input, while the remaining props reach the input.
 * `onKeyDown` is taken out by name, because left in the spread it would replace the wrapped
 * handler. `disabled` is named so that it also reaches both buttons.
 */
export function ComboboxInput({
  disabled = false,
  showTrigger = true,
  showClear = false,
  onKeyDown,
  className,
  children,
  ...props
}: ComboboxInputProps) {
  // The input renders as `InputGroupInput`, whose slot name the group's focus and invalid styles
  // look for. The trigger gives way through CSS alone: as soon as an element with the clear slot
  // is in the group, the trigger is hidden, so the two buttons do not stand side by side.
  return (
    <Primitive.InputGroup render={<InputGroup className={cn('w-auto', className)} />}>
      <Primitive.Input
        disabled={disabled}
        onKeyDown={keepingChoice(onKeyDown)}
        render={<InputGroupInput />}
        {...props}
      />
      <InputGroupAddon align="inline-end">
        {showTrigger && (
          <ComboboxTrigger
            data-slot="input-group-button"
            aria-label={COMBOBOX_COPY.open}
            disabled={disabled}
            className="group-has-data-[slot=combobox-clear]/input-group:hidden aria-expanded:bg-transparent"
            render={<InputGroupButton size="icon-xs" />}
          />
        )}
        {showClear && (
          <Primitive.Clear
            data-slot="combobox-clear"
            aria-label={COMBOBOX_COPY.clear}
            disabled={disabled}
            render={<InputGroupButton size="icon-xs" />}
          >
            <X />
          </Primitive.Clear>
        )}
      </InputGroupAddon>
      {children}
    </Primitive.InputGroup>
  )
}

type ComboboxContentProps = PartProps<typeof Primitive.Popup> &
  Pick<Primitive.Positioner.Props, 'side' | 'sideOffset' | 'align' | 'alignOffset' | 'anchor'>

/**
 * Placement props go to the positioner, the rest to the popup. With an `anchor` the list is
 * exactly as wide as that element. Without one it is 1.75rem wider than what it hangs from, as far
 * as the room allows: at a 16 px root, a 200 px input gives a 228 px list.
 */
export function ComboboxContent({
  side = 'bottom',
  sideOffset = 6,
  align = 'start',
  alignOffset = 0,
  anchor,
  className,
  ...props
}: ComboboxContentProps) {
  return (
    <Primitive.Portal>
      <Primitive.Positioner {...{ side, sideOffset, align, alignOffset, anchor }} className="isolate z-50">
        <Primitive.Popup
          data-slot="combobox-content"
          data-chips={Boolean(anchor)}
          data-base-ui-swipe-ignore
          className={cn(
            OPTION_POPUP,
            OPTION_POPUP_MOTION,
            'group/combobox-content w-(--anchor-width) max-w-(--available-width)',
            !anchor && 'min-w-[min(var(--anchor-width)+1.75rem,var(--available-width))]',
            '*:data-[slot=input-group]:m-1 *:data-[slot=input-group]:mb-0 *:data-[slot=input-group]:h-8 *:data-[slot=input-group]:bg-sunken',
            className,
          )}
          {...props}
        />
      </Primitive.Positioner>
    </Primitive.Portal>
  )
}

/**
 * The height stops at 15.75rem or at the available height less 2.25rem, whichever is smaller.
 * Those 2.25rem are what an input group inside the popup takes: 2rem of height and 0.25rem of top
 * margin. Without the subtraction, the popup's hidden overflow could cut off the last items.
 */
export function ComboboxList({ className, ...props }: PartProps<typeof Primitive.List>) {
  return (
    <Primitive.List
      data-slot="combobox-list"
      className={cn(
        'no-scrollbar max-h-[min(15.75rem,var(--available-height)-2.25rem)] scroll-py-1 overflow-y-auto overscroll-contain p-1 data-empty:p-0',
        className,
      )}
      {...props}
    />
  )
}

/**
 * The check sits outside the flow, and `pe-9` keeps its place free at the end, so choosing an item
 * does not shift or cover its text.
 */
export function ComboboxItem({ className, children, ...props }: PartProps<typeof Primitive.Item>) {
  return (
    <Primitive.Item
      data-slot="combobox-item"
      className={cn(OPTION, 'ps-3 pe-9 not-data-[variant=destructive]:data-highlighted:**:text-ink', className)}
      {...props}
    >
      <span className="min-w-0 flex-1 truncate">{children}</span>
      <Primitive.ItemIndicator className="absolute end-3">
        <Check />
      </Primitive.ItemIndicator>
    </Primitive.Item>
  )
}

export function ComboboxGroup(props: PartProps<typeof Primitive.Group>) {
  return <Primitive.Group data-slot="combobox-group" {...props} />
}

export function ComboboxLabel({ className, ...props }: PartProps<typeof Primitive.GroupLabel>) {
  return <Primitive.GroupLabel data-slot="combobox-label" className={cn(OPTION_GROUP_LABEL, className)} {...props} />
}

/** Stays in the page without height while items match: a live region that was hidden is not announced. */
export function ComboboxEmpty({ className, ...props }: PartProps<typeof Primitive.Empty>) {
  // The padding depends on `data-empty` of the popup, found through the group name that
  // `ComboboxContent` sets. Renaming that group would leave the message without padding.
  return (
    <Primitive.Empty
      data-slot="combobox-empty"
      className={cn('text-center text-ink-2 text-sm group-data-empty/combobox-content:p-3', className)}
      {...props}
    />
  )
}

export function ComboboxSeparator({ className, ...props }: PartProps<typeof Primitive.Separator>) {
  return <Primitive.Separator data-slot="combobox-separator" className={cn(OPTION_SEPARATOR, className)} {...props} />
}

export function ComboboxChips({ className, ...props }: PartProps<typeof Primitive.Chips>) {
  // The box shows focus and errors on behalf of what it holds, so `aria-invalid` belongs on the
  // input inside it. `min-h-12` instead of a fixed height lets the chips wrap onto more rows.
  return (
    <Primitive.Chips
      data-slot="combobox-chips"
      className={cn(
        'flex min-h-12 flex-wrap items-center gap-1.5 rounded-lg border border-line-field bg-surface px-3.5 py-2',
        'focus-within:field-focus transition-[border-color,box-shadow]',
        'has-aria-invalid:border-danger has-aria-invalid:ring-3 has-aria-invalid:ring-danger/20 has-aria-invalid:[--field-focus-color:var(--color-danger)]',
        className,
      )}
      {...props}
    />
  )
}

type ComboboxChipProps = PartProps<typeof Primitive.Chip> & { showRemove?: boolean }

/**
 * The end padding is dropped when there is a remove button, since the button brings its own space.
 * A disabled control inside dims the whole chip and stops its pointer events.
 */
export function ComboboxChip({ showRemove = true, className, children, ...props }: ComboboxChipProps) {
  return (
    <Primitive.Chip
      data-slot="combobox-chip"
      className={cn(
        'flex h-5.5 w-fit items-center whitespace-nowrap rounded-full bg-sunken px-2.5 font-medium text-ink text-xs',
        'has-disabled:pointer-events-none has-disabled:opacity-50',
        showRemove && 'pe-0',
        className,
      )}
      {...props}
    >
      {children}
      {showRemove && (
        <Primitive.ChipRemove
          data-slot="combobox-chip-remove"
          aria-label={COMBOBOX_COPY.remove}
          className="opacity-50 hover:bg-transparent hover:opacity-100"
          render={<Button variant="ghost" size="icon-xs" />}
        >
          <X />
        </Primitive.ChipRemove>
      )}
    </Primitive.Chip>
  )
}

export function ComboboxChipsInput({ onKeyDown, className, ...props }: PartProps<typeof Primitive.Input>) {
  return (
    <Primitive.Input
      data-slot="combobox-chip-input"
      onKeyDown={keepingChoice(onKeyDown)}
      className={cn('min-w-16 flex-1 text-base text-ink outline-none', className)}
      {...props}
    />
  )
}

/** Attach to `ComboboxChips` and hand to `ComboboxContent` as `anchor`: the list then takes the box's width. */
export function useComboboxAnchor() {
  // The ref object is truthy even before the box is mounted, so `ComboboxContent` picks the
  // anchored width from the first render.
  return useRef<HTMLDivElement>(null)
}
