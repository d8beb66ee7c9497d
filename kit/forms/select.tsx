import { Select as Primitive } from '@base-ui/react/select'
import { Check, ChevronDown, ChevronsUpDown, ChevronUp } from 'lucide-react'
import {
  type ComponentProps,
  createContext,
  type ReactNode,
  use,
  useCallback,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react'
import { createPortal } from 'react-dom'
import { toPersianDigits } from '@/core/digits'
import { cn } from '@/kit/foundation/cn'
import { type Direction, DirectionProvider } from '@/kit/foundation/direction-provider'
import {
  FIELD_BOX,
  OPTION,
  OPTION_GROUP_LABEL,
  OPTION_POPUP,
  OPTION_POPUP_MOTION,
  OPTION_SEPARATOR,
  type WithClassName,
} from './control-styles'

interface ChosenItem {
  value: string
  label: ReactNode
}

interface ItemSearch {
  value: string
  /** Called by the item that holds the value; answers what to call when that item leaves the list. */
  found: (item: ChosenItem) => () => void
}

/**
 * Base UI draws its items only while the list is open, yet the trigger must show the chosen item's text
 * from the start. So `SelectContent` runs its children once more, off the page, where items only report themselves.
 */
const ItemSearchContext = createContext<ItemSearch | null>(null)
const OffPageContext = createContext(false)
const ChosenLabelContext = createContext<ReactNode>(null)

type SelectProps<Value extends string> = Omit<
  Primitive.Root.Props<string>,
  'value' | 'defaultValue' | 'onValueChange' | 'items' | 'multiple'
> & {
  /** Nothing is chosen while this is empty, null or undefined. */
  value?: Value | '' | null
  defaultValue?: Value
  onValueChange?: (value: Value) => void
}

export function Select<Value extends string = string>(allProps: SelectProps<Value>) {
  const { value: givenValue, defaultValue, onValueChange, ...props } = allProps
  const [ownValue, setOwnValue] = useState(defaultValue)
  const value: string = ('value' in allProps ? givenValue : ownValue) ?? ''
  const [chosen, setChosen] = useState<ChosenItem>()
  const isListed = useRef(false)

  const found = useCallback((item: ChosenItem) => {
    isListed.current = true
    setChosen(item)
    return () => {
      isListed.current = false
    }
  }, [])
  const search = useMemo(() => ({ value, found }), [value, found])

  function choose(next: string | null, details: Primitive.Root.ChangeEventDetails) {
    // Base UI resets a value whose item is missing. Nobody chose that, so the value stays.
    if (details.reason === 'none' && value && !isListed.current) return details.cancel()
    const nextValue = (next ?? '') as Value
    if (nextValue === value) return
    setOwnValue(nextValue)
    onValueChange?.(nextValue)
  }

  return (
    <ItemSearchContext value={search}>
      <ChosenLabelContext value={chosen?.value === value ? chosen.label : toPersianDigits(value)}>
        <Primitive.Root value={value || null} onValueChange={choose} {...props} />
      </ChosenLabelContext>
    </ItemSearchContext>
  )
}

type SelectTriggerProps = WithClassName<ComponentProps<typeof Primitive.Trigger>> & {
  size?: 'default' | 'sm'
  icon?: ReactNode
}

export function SelectTrigger({
  size = 'default',
  icon,
  dir = 'rtl',
  className,
  children,
  ...props
}: SelectTriggerProps) {
  return (
    <Primitive.Trigger
      data-slot="select-trigger"
      data-size={size}
      dir={dir}
      className={cn(
        FIELD_BOX,
        'icons-4 flex select-none items-center gap-2 px-3.5 data-popup-open:border-ink data-placeholder:text-ink-3',
        size === 'sm'
          ? 'h-10 text-sm large-text:h-auto large-text:min-h-10'
          : 'h-12 large-text:h-auto large-text:min-h-12',
        className,
      )}
      {...props}
    >
      {children}
      <Primitive.Icon className="ms-auto text-ink-2">{icon ?? <ChevronsUpDown />}</Primitive.Icon>
    </Primitive.Trigger>
  )
}

type SelectValueProps = ComponentProps<'span'> & { placeholder?: ReactNode }

/** Shows the chosen item's text, or the value itself when no item holds it; `children` replace both. */
export function SelectValue({ placeholder, children, className, ...props }: SelectValueProps) {
  const label = use(ChosenLabelContext)
  return (
    <Primitive.Value
      data-slot="select-value"
      className={cn('min-w-0 flex-1 truncate text-start large-text:whitespace-normal', className)}
      {...props}
    >
      {() => children || label || placeholder}
    </Primitive.Value>
  )
}

type SelectContentProps = WithClassName<ComponentProps<typeof Primitive.Popup>> &
  Pick<Primitive.Positioner.Props, 'side' | 'align'> & {
    position?: 'popper' | 'item-aligned'
    sideOffset?: number
    dir?: Direction
  }

const POPPER_SHIFT = 4

/** Base UI keeps a closed list mounted and learns its height late, so every opening shows as a change of size. */
function centreChoiceAtOpening(list: HTMLElement | null) {
  if (!list) return
  const observer = new ResizeObserver(() => {
    const choice = list.querySelector<HTMLElement>('[data-selected]')
    if (choice) list.scrollTop = choice.offsetTop - (list.clientHeight - choice.offsetHeight) / 2
  })
  observer.observe(list)
  return () => observer.disconnect()
}

export function SelectContent({
  position = 'popper',
  side,
  align = 'start',
  sideOffset = 4,
  dir = 'rtl',
  className,
  children,
  ...props
}: SelectContentProps) {
  const [offPage] = useState(() => document.createDocumentFragment())
  const isPopper = position === 'popper'
  return (
    <DirectionProvider dir={dir}>
      <OffPageContext value>{createPortal(children, offPage)}</OffPageContext>
      {/* The layer is set here so that Base UI's unseen backdrop also lies over a sheet. */}
      <Primitive.Portal className="relative z-50">
        <Primitive.Positioner
          dir={dir}
          side={side}
          align={align}
          sideOffset={sideOffset + (isPopper ? POPPER_SHIFT : 0)}
          collisionPadding={8}
          // Placed absolutely in that layer, a reopened list would first stand below the page and scroll it there.
          positionMethod="fixed"
          alignItemWithTrigger={!isPopper}
          className="outline-none"
        >
          <Primitive.Popup
            data-slot="select-content"
            data-align-trigger={!isPopper}
            data-lang={dir === 'rtl' ? 'fa' : undefined}
            data-base-ui-swipe-ignore
            dir={dir}
            className={cn(
              OPTION_POPUP,
              'flex flex-col',
              isPopper ? cn(OPTION_POPUP_MOTION, 'w-(--anchor-width)') : 'min-w-36',
              className,
            )}
            {...props}
          >
            <SelectScrollUpButton />
            <Primitive.List
              ref={isPopper ? centreChoiceAtOpening : undefined}
              data-position={position}
              className={cn(
                'min-h-0 scroll-py-7 overflow-y-auto overflow-x-hidden overscroll-contain p-1 outline-none',
                // The wide scroll padding keeps the highlighted item near the middle.
                isPopper && 'max-h-96 scroll-py-[40%]',
              )}
            >
              {children}
            </Primitive.List>
            <SelectScrollDownButton />
          </Primitive.Popup>
        </Primitive.Positioner>
      </Primitive.Portal>
    </DirectionProvider>
  )
}

export function SelectGroup(props: ComponentProps<'div'>) {
  if (use(OffPageContext)) return props.children
  return <Primitive.Group data-slot="select-group" {...props} />
}

/** The heading of a `SelectGroup`. */
export function SelectLabel({ className, ...props }: ComponentProps<'div'>) {
  if (use(OffPageContext)) return null
  return <Primitive.GroupLabel data-slot="select-label" className={cn(OPTION_GROUP_LABEL, className)} {...props} />
}

function ReportChosenItem({ value, label, found }: ChosenItem & Pick<ItemSearch, 'found'>) {
  useLayoutEffect(() => found({ value, label }), [found, value, label])
  return null
}

type SelectItemProps = Omit<WithClassName<ComponentProps<typeof Primitive.Item>>, 'value'> & { value: string }

export function SelectItem({ value, className, children, ...props }: SelectItemProps) {
  if (use(OffPageContext)) {
    const search = use(ItemSearchContext)
    return search?.value === value && <ReportChosenItem value={value} label={children} found={search.found} />
  }
  return (
    <Primitive.Item
      data-slot="select-item"
      value={value || null}
      className={cn(OPTION, 'ps-9 pe-3 data-selected:font-medium', className)}
      {...props}
    >
      <Primitive.ItemIndicator className="absolute start-3">
        <Check />
      </Primitive.ItemIndicator>
      <Primitive.ItemText className="min-w-0 flex-1 truncate large-text:whitespace-normal">
        {children}
      </Primitive.ItemText>
    </Primitive.Item>
  )
}

export function SelectSeparator({ className, ...props }: ComponentProps<'div'>) {
  if (use(OffPageContext)) return null
  return <Primitive.Separator data-slot="select-separator" className={cn(OPTION_SEPARATOR, className)} {...props} />
}

// A finger scrolls the list itself, and the arrows would only cover its items.
const SCROLL_BUTTON =
  'inset-x-0 z-10 flex h-6 cursor-default items-center justify-center bg-surface text-ink-2 pointer-coarse:hidden'

export function SelectScrollUpButton({ className, ...props }: ComponentProps<'div'>) {
  return (
    <Primitive.ScrollUpArrow
      data-slot="select-scroll-up-button"
      className={cn(SCROLL_BUTTON, 'top-0', className)}
      {...props}
    >
      <ChevronUp className="size-4" />
    </Primitive.ScrollUpArrow>
  )
}

export function SelectScrollDownButton({ className, ...props }: ComponentProps<'div'>) {
  return (
    <Primitive.ScrollDownArrow
      data-slot="select-scroll-down-button"
      className={cn(SCROLL_BUTTON, 'bottom-0', className)}
      {...props}
    >
      <ChevronDown className="size-4" />
    </Primitive.ScrollDownArrow>
  )
}
