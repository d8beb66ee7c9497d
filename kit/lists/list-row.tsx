import { ChevronLeft, CircleAlert } from 'lucide-react'
import {
  type AriaAttributes,
  type ComponentProps,
  cloneElement,
  Fragment,
  isValidElement,
  type KeyboardEvent,
  type MouseEvent,
  type ReactNode,
  useId,
} from 'react'
import { cn } from '@/kit/foundation/cn'
import { type AsChildProps, Slot } from '@/kit/foundation/slot'

const SIZES = { default: 'min-h-13', icon: 'min-h-14', avatar: 'min-h-18' }
const DIVIDER_INSETS = { none: '', icon: 'ms-8', avatar: 'ms-13', time: 'ms-21' }

export interface ListRowProps extends Omit<ComponentProps<'div'>, 'title'>, AsChildProps {
  title: ReactNode
  leading?: ReactNode
  description?: ReactNode
  trailing?: ReactNode
  /** By default shown on rows drawn with `asChild`. */
  chevron?: boolean
  disabled?: boolean
  help?: ReactNode
  helpTone?: 'default' | 'warning'
  error?: ReactNode
  size?: keyof typeof SIZES
  dense?: boolean
  dividerInset?: keyof typeof DIVIDER_INSETS
  /** "none" for a row that stands in no list. */
  itemRole?: 'listitem' | 'none'
  selected?: boolean
}

const isActivationKey = (event: KeyboardEvent) => event.key === 'Enter' || event.key === ' '

// A link knows no disabled state, so every way of following it is shut by hand.
const DISABLED_CHILD = {
  disabled: true,
  tabIndex: -1,
  onClick: (event: MouseEvent) => event.preventDefault(),
  onKeyDown: (event: KeyboardEvent) => {
    if (isActivationKey(event)) event.preventDefault()
  },
}

/** Lets a keyboard press a row that has a click handler but no link or button of its own. */
function clickOnActivationKey(event: KeyboardEvent<HTMLElement>) {
  if (event.target !== event.currentTarget || !isActivationKey(event)) return
  event.preventDefault()
  event.currentTarget.click()
}

function describe(control: ReactNode, ids: string | undefined) {
  if (!ids || !isValidElement<AriaAttributes>(control) || control.type === Fragment) return control
  return control.props['aria-describedby'] ? control : cloneElement(control, { 'aria-describedby': ids })
}

function RowContent({ leading, title, description, trailing, chevron }: ListRowProps) {
  return (
    <>
      {leading && <span className="icons-5 flex shrink-0 items-center self-stretch text-ink-2">{leading}</span>}
      <span className="flex min-w-0 flex-1 flex-col large-text:basis-[7ch]">
        <span
          data-slot="list-row-title"
          // A typed name comes as <bdi>, a box of its own: a Latin one would else lose its beginning to the ellipsis.
          className="large-text:wrap-anywhere truncate font-medium text-body large-text:line-clamp-3 large-text:whitespace-normal [&>bdi]:block [&>bdi]:w-fit [&>bdi]:max-w-full [&>bdi]:truncate large-text:[&>bdi]:line-clamp-3 large-text:[&>bdi]:whitespace-normal"
        >
          {title}
        </span>
        {description && (
          <span className="line-clamp-2 text-body-sm text-ink-2 large-text:line-clamp-4">{description}</span>
        )}
      </span>
      {(trailing || trailing === 0) && (
        // The padding keeps a control's focus ring and touch area inside what is clipped.
        <span className="-m-2 box-content max-w-1/2 shrink-0 truncate p-2 text-body-sm text-ink-2 *:align-middle large-text:ms-auto large-text:max-w-full">
          {trailing}
        </span>
      )}
      {chevron && <ChevronLeft aria-hidden className="size-4 text-ink-3 ltr:rotate-180 large-text:hidden" />}
    </>
  )
}

export function ListRow({
  title,
  leading,
  description,
  trailing,
  asChild = false,
  chevron = asChild,
  disabled = false,
  help,
  helpTone,
  error,
  size = 'default',
  dense,
  dividerInset = leading ? 'icon' : 'none',
  itemRole = 'listitem',
  selected,
  onClick,
  className,
  children,
  ...props
}: ListRowProps) {
  const id = useId()
  const noteIds = [help && `${id}-help`, error && `${id}-error`].filter(Boolean).join(' ') || undefined
  const interactive = asChild || Boolean(onClick)
  const needsKeys = onClick && !asChild && !disabled
  const Inner = asChild ? Slot : 'div'

  const content = (
    <RowContent
      title={title}
      leading={leading}
      description={description}
      trailing={describe(trailing, noteIds)}
      chevron={chevron}
    />
  )

  return (
    <div data-slot="list-row" role={itemRole} className="min-w-0">
      <Inner
        aria-describedby={interactive ? noteIds : undefined}
        aria-disabled={disabled || undefined}
        aria-current={selected ? 'page' : undefined}
        onClick={disabled ? undefined : onClick}
        {...(needsKeys && { role: 'button', tabIndex: 0, onKeyDown: clickOnActivationKey })}
        className={cn(
          'flex w-full items-center gap-3 text-start text-ink large-text:flex-wrap',
          dense ? 'min-h-11 py-1.5' : [SIZES[size], 'py-2'],
          // The room under the title goes beneath the note, which would else stand nearer to the next row.
          noteIds && ['pb-0', size === 'default' && 'min-h-11'],
          // Fill and focus ring reach past the row, so that neither touches the text.
          (interactive || selected) && '-mx-3 w-[calc(100%+1.5rem)] rounded-lg px-3',
          interactive && 'pressable focus-inset cursor-pointer [--press-scale:0.99]',
          selected ? 'bg-sunken **:data-[slot=avatar]:bg-surface' : interactive && 'hover:bg-sunken/50',
          disabled && 'pointer-events-none opacity-50',
          className,
        )}
        {...props}
      >
        {asChild && isValidElement<object>(children)
          ? cloneElement(children, disabled ? DISABLED_CHILD : {}, content)
          : content}
      </Inner>
      {help && (
        <p
          id={`${id}-help`}
          className={cn('pb-3 font-normal text-caption', helpTone === 'warning' ? 'text-warning' : 'text-ink-2')}
        >
          {help}
        </p>
      )}
      {error && (
        <p id={`${id}-error`} role="alert" className="wrap-anywhere flex gap-1.5 pb-3 text-caption text-danger">
          <CircleAlert aria-hidden strokeWidth={1.75} className="mt-0.5 size-4" />
          {error}
        </p>
      )}
      <div aria-hidden className={cn('h-px bg-line [:last-child>&]:hidden', DIVIDER_INSETS[dividerInset])} />
    </div>
  )
}
