/*
 * Lets a user choose one or several of a set of tiles. The group turns its props into a context
 * value that tells each tile whether it is chosen and what a press does, and the tile draws itself
 * from that as a Base UI radio or as a plain pressed button. The chosen value belongs to the
 * caller: a press only reports, and the tiles change once a new `value` comes back.
 */
import { Radio } from '@base-ui/react/radio'
import { RadioGroup } from '@base-ui/react/radio-group'
import { Check } from 'lucide-react'
import { type ComponentProps, createContext, type KeyboardEvent, type ReactNode, use } from 'react'
import { cn } from '@/kit/foundation/cn'
import { type Direction, DirectionProvider } from '@/kit/foundation/direction-provider'

/**
 * A single choice needs no `toggle`, because the RadioGroup reports its own changes. `disabled`
 * travels here only for a multiple choice, whose tiles are plain buttons; the RadioGroup takes it
 * directly.
 */
type Choice = { isChosen: (value: string) => boolean } & (
  | { type: 'single'; pick?: (value: string) => void }
  | { type: 'multiple'; toggle: (value: string) => void; disabled?: boolean }
)

const ChoiceContext = createContext<Choice | null>(null)

const CHOICE_LAYOUTS = { list: 'flex flex-col gap-2', grid: 'grid grid-cols-2 gap-2 large-text:grid-cols-1' }

type ChoiceGroupProps<Value extends string> = Omit<ComponentProps<'div'>, 'defaultValue' | 'dir'> & {
  layout?: keyof typeof CHOICE_LAYOUTS
  dir?: Direction
  disabled?: boolean
  /** Of the radio inputs of a single choice. */
  name?: string
} & (
    | {
        type?: 'single'
        value?: Value | '' | null
        onValueChange?: (value: Value) => void
        /** For a choice that acts at once: only a press or Enter picks, and the arrow keys pass over the tiles. */
        onPick?: (value: Value) => void
      }
    | { type: 'multiple'; value: readonly Value[]; onValueChange?: (value: Value[]) => void; onPick?: undefined }
  )

export function ChoiceGroup<Value extends string = string>({
  type,
  value,
  onValueChange,
  onPick,
  layout = 'list',
  dir,
  disabled,
  className,
  ...props
}: ChoiceGroupProps<Value>) {
  const classes = cn(CHOICE_LAYOUTS[layout], className)

  if (type === 'multiple') {
    const isChosen = (tile: string) => value.includes(tile as Value)
    // Builds a new array and leaves `value` untouched. A newly chosen tile goes last, so the array
    // keeps the order of choosing, not that of the tiles.
    const toggle = (tile: string) =>
      onValueChange?.(isChosen(tile) ? value.filter((chosen) => chosen !== tile) : [...value, tile as Value])
    return (
      <ChoiceContext value={{ type, isChosen, toggle, disabled }}>
        {/* biome-ignore lint/a11y/useSemanticElements: pressed buttons, not form fields; the caller names the group */}
        <div role="group" data-slot="choice-group" dir={dir} className={classes} {...props} />
      </ChoiceContext>
    )
  }

  // Stays undefined without `onPick`, and the tiles then add no press or key handling of their
  // own.
  const pick = onPick && ((tile: string) => onPick(tile as Value))
  // A null or missing `value` reaches the RadioGroup as an empty string, which keeps it controlled
  // with nothing chosen instead of letting it hold a choice itself.
  return (
    <ChoiceContext value={{ type: 'single', isChosen: (tile) => tile === value, pick }}>
      <DirectionProvider dir={dir}>
        <RadioGroup
          data-slot="choice-group"
          dir={dir ?? 'rtl'}
          value={value ?? ''}
          onValueChange={(chosen) => onValueChange?.(chosen as Value)}
          disabled={disabled}
          className={classes}
          {...props}
        />
      </DirectionProvider>
    </ChoiceContext>
  )
}

interface ChoiceTileProps extends Omit<ComponentProps<'button'>, 'value' | 'children'> {
  value: string
  label: ReactNode
  description?: ReactNode
  icon?: ReactNode
}

export function ChoiceTile({ value, label, description, icon, className, onClick, ...props }: ChoiceTileProps) {
  const choice = use(ChoiceContext)
  if (!choice) throw new Error('ChoiceTile must be inside a ChoiceGroup')
  const isChosen = choice.isChosen(value)

  const classes = cn(
    'pressable flex min-h-12 w-full select-none items-center gap-3 rounded-xl border-[1.5px] border-transparent bg-sunken px-4 py-2.5 text-start text-ink duration-fast',
    'disabled:pointer-events-none disabled:opacity-50 data-[selected=true]:border-ink data-[selected=true]:bg-identity-soft',
    className,
  )
  const contents = (
    <>
      {icon && (
        <span aria-hidden className="icons-6 flex shrink-0 text-ink-2">
          {icon}
        </span>
      )}
      <span className="flex min-w-0 flex-1 flex-col">
        <span className="font-medium text-body">{label}</span>
        {description && <span className="text-body-sm text-ink-2">{description}</span>}
      </span>
      <Check
        aria-hidden
        className={cn('size-5 transition-opacity duration-fast [--icon-stroke:2]', !isChosen && 'opacity-0')}
      />
    </>
  )

  if (choice.type === 'single') {
    // `disabled` and `id` are taken out for the radio itself; the remaining props go to the button
    // it renders.
    const { disabled, id, ...buttonProps } = props
    const { pick } = choice
    const picking = pick && {
      onClick: () => pick(value),
      // A held Enter keeps sending keydown events, and only the first of them picks.
      onKeyDown: (event: KeyboardEvent) => event.key === 'Enter' && !event.repeat && pick(value),
    }
    return (
      <Radio.Root
        nativeButton
        id={id}
        value={value}
        disabled={disabled}
        data-slot="choice-tile"
        data-selected={isChosen}
        className={classes}
        render={<button type="button" onClick={onClick} {...picking} {...buttonProps} />}
      >
        {contents}
      </Radio.Root>
    )
  }

  // The caller's props come before the state attributes, so they cannot replace `disabled` or
  // `aria-pressed`. Either the group or the tile itself can disable it.
  return (
    <button
      type="button"
      className={classes}
      {...props}
      disabled={choice.disabled || props.disabled}
      data-slot="choice-tile"
      data-selected={isChosen}
      aria-pressed={isChosen}
      onClick={(event) => {
        // The caller's handler must run first: calling `preventDefault` in it keeps the tile as it
        // was.
        onClick?.(event)
        if (!event.defaultPrevented) choice.toggle(value)
      }}
    >
      {contents}
    </button>
  )
}
