/*
 * Builds a searchable menu that is driven from its text field. `Command` holds the typed text and
 * the selected option and shares them through a context. Each item ranks itself against the text,
 * then hides or takes its place through the flex `order`. `Command` reads the options back from
 * the DOM as they appear on screen, picks the selected one, and the field names it in
 * `aria-activedescendant`. An item that becomes selectable or stops being so calls `itemsChanged`,
 * which renders `Command` again to pick afresh.
 */
import { CheckIcon, SearchIcon } from 'lucide-react'
import {
  type ComponentProps,
  createContext,
  type KeyboardEvent,
  type ReactNode,
  use,
  useId,
  useLayoutEffect,
  useReducer,
  useRef,
  useState,
} from 'react'
import { InputGroup, InputGroupAddon, InputGroupInput } from '@/kit/forms/input-group'
import { cn } from '@/kit/foundation/cn'
import { rankCommand } from './rank-command'

const COMMAND_COPY = { list: 'پیشنهادها' }

interface CommandState {
  listId: string
  search: string
  setSearch: (search: string) => void
  /** The text that narrows the list: none when the caller filters by itself. */
  filter: string
  /**
   * The DOM id of the selected option, or undefined when there is nothing to select.
   */
  selectedId: string | undefined
  select: (item: HTMLElement) => void
  itemsChanged: () => void
}

const CommandContext = createContext<CommandState | null>(null)

function useCommand() {
  const state = use(CommandContext)
  if (!state) throw new Error('The parts of a command menu belong inside a Command')
  return state
}

/** In the order they are seen, which the ranking may have made another than the document's. */
function selectableItems(root: HTMLElement | null) {
  // Hidden and disabled options are left out, so neither the arrow keys nor Enter can reach them.
  const items = root?.querySelectorAll<HTMLElement>('[role=option]:not([hidden], [aria-disabled=true])') ?? []
  return [...items].sort((a, b) => a.getBoundingClientRect().top - b.getBoundingClientRect().top)
}

interface CommandProps extends Omit<ComponentProps<'div'>, 'ref'> {
  /** False when the items are already the answer to the typed text. */
  shouldFilter?: boolean
  /** The selected item's value. */
  value?: string
  onValueChange?: (value: string) => void
}

/** A list under a search field: the focus stays in the field while the arrow keys move the selection. */
export function Command({ shouldFilter = true, value, onValueChange, onKeyDown, className, ...props }: CommandProps) {
  const root = useRef<HTMLDivElement>(null)
  const listId = useId()
  const [search, setSearch] = useState('')
  // Remembers the text the choice was made under. A choice made at 'ab' stops counting at 'abc',
  // where the selection returns to the first match.
  const [chosen, setChosen] = useState<{ id: string; search: string }>()
  const [selectedId, setSelectedId] = useState<string>()
  // The number is not read anywhere; raising it makes `Command` render, and so runs the effect
  // below.
  const [, itemsChanged] = useReducer((changes: number) => changes + 1, 0)

  // Until the user chooses, the selection follows the first item, also when results arrive late.
  useLayoutEffect(() => {
    // Without a dependency list this runs after each render, since items can come and go while the
    // state here stays the same. It settles because setting the same id again changes nothing.
    const items = selectableItems(root.current)
    // A given `value` overrules the user's own choice, so the caller has to update it from
    // `onValueChange` or the arrow keys will not move the selection.
    const isWanted = (item: HTMLElement) =>
      value === undefined ? item.id === chosen?.id && search === chosen.search : item.dataset.value === value
    setSelectedId((items.find(isWanted) ?? items[0])?.id)
  })

  // Shared by the arrow keys and the pointer. `onValueChange` hears of these choices, but not of a
  // first item that was selected by default.
  const select = (item: HTMLElement) => {
    setChosen({ id: item.id, search })
    onValueChange?.(item.dataset.value ?? '')
  }

  const handleKey = (event: KeyboardEvent<HTMLDivElement>) => {
    onKeyDown?.(event)
    // A caller can claim a key by preventing its default. During composition, Enter and the arrows
    // belong to the input method and must not run or move anything.
    if (event.defaultPrevented || event.nativeEvent.isComposing) return
    if (!['ArrowDown', 'ArrowUp', 'Enter'].includes(event.key)) return
    // Keeps the arrows from moving the caret in the field, and Enter from submitting a form around
    // it.
    event.preventDefault()
    const items = selectableItems(root.current)
    const index = items.findIndex((item) => item.id === selectedId)
    // Goes through the item's own click handler, so keyboard and pointer share one path. With
    // nothing selected the index is -1 and nothing is clicked.
    if (event.key === 'Enter') return items[index]?.click()
    // There is no wrapping: on the last of three items ArrowDown asks for index 3, finds nothing,
    // and the selection stays.
    const next = items[index + (event.key === 'ArrowDown' ? 1 : -1)]
    if (!next) return
    select(next)
    next.scrollIntoView({ block: 'nearest' })
  }

  const filter = shouldFilter ? search : ''
  return (
    <CommandContext value={{ listId, search, setSearch, filter, selectedId, select, itemsChanged }}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the keys come from the field inside */}
      <div
        ref={root}
        data-slot="command"
        className={cn('flex size-full flex-col overflow-hidden rounded-card bg-surface text-ink', className)}
        onKeyDown={handleKey}
        {...props}
      />
    </CommandContext>
  )
}

interface CommandInputProps extends Omit<ComponentProps<typeof InputGroupInput>, 'value'> {
  value?: string
  onValueChange?: (value: string) => void
}

export function CommandInput({ value, onValueChange, onChange, ...props }: CommandInputProps) {
  const { listId, search, setSearch, selectedId } = useCommand()
  // Items filter by the `search` of the context, so a field controlled by its caller must copy its
  // text there. A layout effect does so before the browser paints.
  useLayoutEffect(() => {
    if (value !== undefined) setSearch(value)
  }, [value, setSearch])

  return (
    <div data-slot="command-input-wrapper" className="p-2">
      <InputGroup className="h-11 has-[input:focus-visible]:field-focus">
        <InputGroupInput
          data-slot="command-input"
          role="combobox"
          aria-expanded
          aria-autocomplete="list"
          aria-controls={listId}
          aria-activedescendant={selectedId}
          autoComplete="off"
          autoCorrect="off"
          spellCheck={false}
          value={value ?? search}
          onChange={(event) => {
            // A controlled field leaves `search` to the effect above, so text that the caller does
            // not accept does not filter the list.
            if (value === undefined) setSearch(event.target.value)
            onChange?.(event)
            onValueChange?.(event.target.value)
          }}
          {...props}
        />
        <InputGroupAddon>
          <SearchIcon className="size-4 opacity-50" />
        </InputGroupAddon>
      </InputGroup>
    </div>
  )
}

export function CommandList({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      id={useCommand().listId}
      role="listbox"
      tabIndex={-1}
      aria-label={COMMAND_COPY.list}
      data-slot="command-list"
      className={cn(
        'group/command-list no-scrollbar flex max-h-72 scroll-py-2 flex-col overflow-y-auto overscroll-contain px-2 pb-2 outline-none *:shrink-0',
        className,
      )}
      {...props}
    />
  )
}

/**
 * Shown and hidden by CSS alone. It must stand inside a `CommandList`, because it looks for
 * visible options under that element's group class.
 */
export function CommandEmpty({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      data-slot="command-empty"
      className={cn(
        'py-6 text-center text-ink-2 text-sm group-has-[[role=option]:not([hidden])]/command-list:hidden',
        className,
      )}
      {...props}
    />
  )
}

/**
 * While a filter is set, a group whose options are all hidden disappears along with its heading.
 * The heading has `order-first` so that ranked items cannot move above it.
 */
export function CommandGroup({
  heading,
  className,
  children,
  ...props
}: ComponentProps<'div'> & { heading?: ReactNode }) {
  const { filter } = useCommand()
  const headingId = useId()
  return (
    // biome-ignore lint/a11y/useSemanticElements: a group of options is not a set of fields
    <div
      role="group"
      aria-labelledby={heading ? headingId : undefined}
      data-slot="command-group"
      className={cn('flex flex-col', filter && 'not-has-[[role=option]:not([hidden])]:hidden', className)}
      {...props}
    >
      {heading && (
        <div id={headingId} aria-hidden className="order-first px-3 py-1.5 font-medium text-ink-2 text-xs">
          {heading}
        </div>
      )}
      {children}
    </div>
  )
}

interface CommandItemProps extends Omit<ComponentProps<'div'>, 'onSelect' | 'onClick' | 'ref' | 'id'> {
  /** What the typed text is held against; by default the item's own text. */
  value?: string
  disabled?: boolean
  onSelect?: (value: string) => void
}

export function CommandItem({
  value,
  disabled = false,
  onSelect,
  className,
  style,
  children,
  ...props
}: CommandItemProps) {
  const { filter, selectedId, select, itemsChanged } = useCommand()
  const id = useId()
  const element = useRef<HTMLDivElement>(null)
  const [ownText, setOwnText] = useState('')
  // Read after each render, as the children may have changed. On the first render the text is
  // still empty, so an item without `value` gets its real rank in a second pass, before the paint.
  useLayoutEffect(() => setOwnText(element.current?.textContent?.trim() ?? ''))

  const text = value ?? ownText
  const rank = rankCommand(text, filter)
  // Null alone means no match; a rank of 0 would still be one, hence the strict comparison.
  const selectable = rank !== null && !disabled
  useLayoutEffect(() => {
    if (!selectable) return
    // Also returned as the cleanup, so `Command` hears when the item can be selected, when it no
    // longer can, and when it is removed.
    itemsChanged()
    return itemsChanged
  }, [selectable, itemsChanged])

  const selected = id === selectedId
  // Preventing the default of a mouse press keeps the focus in the field. Pointer moves over an
  // item that is already selected are ignored, which spares a state change for each of them.
  return (
    // biome-ignore lint/a11y/useFocusableInteractive: the focus stays in the field, which names the selected option
    // biome-ignore lint/a11y/useKeyWithClickEvents: Enter in the field clicks the selected option
    <div
      ref={element}
      id={id}
      role="option"
      hidden={rank === null}
      aria-selected={selected}
      aria-disabled={disabled}
      data-slot="command-item"
      data-value={text}
      data-selected={selected}
      data-disabled={disabled}
      style={{ order: rank ?? undefined, ...style }}
      className={cn(
        'group/command-item icons-4 flex min-h-11 cursor-pointer select-none items-center gap-2.5 rounded-lg px-3 font-medium text-sm',
        'data-[disabled=true]:pointer-events-none data-[selected=true]:bg-sunken data-[disabled=true]:opacity-50',
        className,
      )}
      onPointerMove={(event) => selected || select(event.currentTarget)}
      onMouseDown={(event) => event.preventDefault()}
      onClick={() => disabled || onSelect?.(text)}
      {...props}
    >
      {children}
      <CheckIcon className="invisible ms-auto group-has-data-[slot=command-shortcut]/command-item:hidden group-data-[checked=true]/command-item:visible" />
    </div>
  )
}

export function CommandSeparator({ className, ...props }: ComponentProps<'div'>) {
  // Filtering may hide the groups on either side, which would leave the line dividing nothing.
  if (useCommand().filter) return null
  return <div data-slot="command-separator" className={cn('my-1 h-px bg-line/50', className)} {...props} />
}

/**
 * Its presence in an item hides the check mark, which would otherwise share the end of the row.
 */
export function CommandShortcut({ className, ...props }: ComponentProps<'span'>) {
  return (
    <span
      data-slot="command-shortcut"
      className={cn(
        'ms-auto text-ink-2 text-xs tracking-widest group-data-[selected=true]/command-item:text-ink',
        className,
      )}
      {...props}
    />
  )
}
