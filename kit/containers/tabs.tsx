/*
 * Wraps the Base UI tabs in the kit's look and in an interface with `activationMode`, `forceMount`
 * and `data-state`. Tabs puts the activation mode into a context, since Base UI takes that choice
 * on the list, and TabsList turns it into `activateOnFocus`. The list's variant travels by CSS
 * instead: it is written to `data-variant`, and the triggers read it through the `tabs-list`
 * group. Triggers and panels are matched by their `value`.
 */
import { Tabs as TabsPrimitive } from '@base-ui/react/tabs'
import { cva, type VariantProps } from 'class-variance-authority'
import { type ComponentProps, createContext, use } from 'react'
import { cn } from '@/kit/foundation/cn'
import { DirectionProvider, useDirection } from '@/kit/foundation/direction-provider'

type ActivationMode = 'automatic' | 'manual'

/**
 * A TabsList without a Tabs around it would read "automatic", the same default as Tabs has.
 */
const ActivationModeContext = createContext<ActivationMode>('automatic')

/**
 * Value is inferred from `value` alone, because NoInfer shuts out the other two. With a `value` of
 * type 'day' | 'week', a `defaultValue` of "month" is a type error instead of widening the union.
 */
interface TabsProps<Value extends string> extends Omit<ComponentProps<'div'>, 'defaultValue' | 'dir'> {
  value?: Value
  defaultValue?: NoInfer<Value>
  onValueChange?: (value: NoInfer<Value>) => void
  orientation?: 'horizontal' | 'vertical'
  dir?: 'rtl' | 'ltr'
  /** "manual": the arrow keys only move the focus, and Enter or Space selects. */
  activationMode?: ActivationMode
}

/**
 * A missing `defaultValue` becomes null, Base UI's sign for no selected tab; undefined would let
 * the library's own default apply. Null is also filtered out of onValueChange, so callers get real
 * values only. The element's `dir` attribute is just what the caller passed, while the provider
 * gets the result of useDirection.
 */
export function Tabs<Value extends string = string>({
  defaultValue,
  onValueChange,
  activationMode = 'automatic',
  dir,
  className,
  ...props
}: TabsProps<Value>) {
  return (
    <DirectionProvider dir={useDirection(dir)}>
      <ActivationModeContext value={activationMode}>
        <TabsPrimitive.Root
          data-slot="tabs"
          dir={dir}
          defaultValue={defaultValue ?? null}
          onValueChange={(value: Value | null) => value !== null && onValueChange?.(value)}
          className={cn('flex gap-2 data-[orientation=horizontal]:flex-col', className)}
          {...props}
        />
      </ActivationModeContext>
    </DirectionProvider>
  )
}

export const tabsListVariants = cva(
  [
    'group/tabs-list inline-flex w-fit items-center justify-center rounded-xl p-1 text-ink-2',
    'data-[orientation=horizontal]:h-11 data-[orientation=vertical]:h-fit data-[orientation=vertical]:flex-col',
    'large-text:h-auto! large-text:max-w-full large-text:flex-wrap',
  ],
  {
    variants: { variant: { default: 'bg-sunken', line: 'gap-1 rounded-none bg-transparent' } },
    defaultVariants: { variant: 'default' },
  },
)

/**
 * The variant is needed twice: for the list's own classes and as the attribute the triggers'
 * `group-data-[variant=…]` classes look for.
 */
export function TabsList({
  variant = 'default',
  className,
  ...props
}: ComponentProps<'div'> & VariantProps<typeof tabsListVariants>) {
  return (
    <TabsPrimitive.List
      data-slot="tabs-list"
      data-variant={variant}
      activateOnFocus={use(ActivationModeContext) === 'automatic'}
      className={cn(tabsListVariants({ variant }), className)}
      {...props}
    />
  )
}

/**
 * The render function adds `data-state` for outside styles; the classes here use Base UI's
 * `data-active`, `data-disabled` and `data-orientation`. The `before` layer enlarges the press
 * area, and the `after` layer is the marker line, which becomes visible only for the active tab of
 * a "line" list.
 */
export function TabsTrigger({ className, ...props }: ComponentProps<'button'> & { value: string }) {
  return (
    <TabsPrimitive.Tab
      data-slot="tabs-trigger"
      render={(tab, { active }) => <button {...tab} data-state={active ? 'active' : 'inactive'} />}
      className={cn(
        'relative inline-flex h-[calc(100%-1px)] flex-1 touch-manipulation items-center justify-center gap-1.5 whitespace-nowrap rounded-lg border border-transparent px-4 font-medium text-ink-2 text-sm',
        'focus-inset transition-[color,background-color,box-shadow] hover:text-ink',
        'data-disabled:pointer-events-none data-disabled:opacity-50',
        'large-text:h-auto large-text:min-h-9 large-text:max-w-full',
        'icons-4 has-data-[icon=inline-start]:ps-2 has-data-[icon=inline-end]:pe-2',
        'data-[orientation=vertical]:min-h-11 data-[orientation=vertical]:w-full data-[orientation=vertical]:justify-start',
        'data-active:font-semibold data-active:text-ink',
        'group-data-[variant=default]/tabs-list:data-active:bg-surface group-data-[variant=default]/tabs-list:data-active:shadow-[0_1px_2px_rgb(0_0_0/.08)]',
        // In the dark theme `surface` is darker than the list around it, so a light rim lifts the tab.
        'dark:group-data-[variant=default]/tabs-list:data-active:inset-ring dark:inset-ring-white/8',
        // The list's padding belongs to the touch target.
        'before:absolute before:inset-x-0 data-[orientation=horizontal]:before:-inset-y-1.5',
        'after:absolute after:bg-ink after:opacity-0 after:transition-opacity group-data-[variant=line]/tabs-list:data-active:after:opacity-100',
        'data-[orientation=horizontal]:after:inset-x-0 data-[orientation=horizontal]:after:-bottom-[5px] data-[orientation=horizontal]:after:h-0.5',
        'data-[orientation=vertical]:after:inset-y-0 data-[orientation=vertical]:after:-end-1 data-[orientation=vertical]:after:w-0.5',
        className,
      )}
      {...props}
    />
  )
}

interface TabsContentProps extends ComponentProps<'div'> {
  value: string
  /** Keeps the panel on the page while inactive; the caller hides it by its `data-state`. */
  forceMount?: boolean
}

/**
 * With `forceMount`, `keepMounted` keeps the inactive panel in the document, and the `hidden` set
 * after the spread replaces the library's own. An inactive panel then has `hidden` false and
 * `data-state` "inactive", so without a caller's style it would stay visible.
 */
export function TabsContent({ forceMount = false, className, ...props }: TabsContentProps) {
  return (
    <TabsPrimitive.Panel
      data-slot="tabs-content"
      keepMounted={forceMount}
      render={(panel, { hidden, transitionStatus }) => {
        // A panel on its way out counts as inactive at once, so the old panel does not show beside
        // the new one while it ends.
        const inactive = hidden || transitionStatus === 'ending'
        return <div {...panel} hidden={inactive && !forceMount} data-state={inactive ? 'inactive' : 'active'} />
      }}
      className={cn('min-w-0 flex-1 text-sm outline-none', className)}
      {...props}
    />
  )
}
