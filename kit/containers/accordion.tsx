/*
 * Wraps the Base UI accordion, whose open items are a list, in props where `type` chooses between
 * one open item, given as a string, and several, given as an array. `Accordion` translates the
 * values on the way in and again when a change is reported. The primitives pass the open state
 * down, so triggers and panels have to stand inside an `AccordionItem`, and items inside an
 * `Accordion`.
 */
import { Accordion as AccordionPrimitive } from '@base-ui/react/accordion'
import { ChevronDown, ChevronUp } from 'lucide-react'
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'

interface OneOpenItem {
  type: 'single'
  /** The open item; the empty text when all are closed. */
  value?: string
  /**
   * The item open at the start when the accordion keeps its own state; `value` stays undefined
   * then.
   */
  defaultValue?: string
  onValueChange?: (value: string) => void
  /** Whether pressing the open item closes it. */
  collapsible?: boolean
}

interface SeveralOpenItems {
  type: 'multiple'
  value?: string[]
  defaultValue?: string[]
  onValueChange?: (value: string[]) => void
  /**
   * `never` makes the compiler reject the prop here: with several items, each can be closed
   * anyway.
   */
  collapsible?: never
}

type AccordionProps = Omit<ComponentProps<'div'>, 'defaultValue'> & (OneOpenItem | SeveralOpenItems)

/**
 * "a" becomes ["a"] and an empty text becomes [], which still means "controlled, nothing open".
 * Undefined stays undefined and leaves the state to the primitive.
 */
const asList = (value?: string | string[]) => (typeof value === 'string' ? [value].filter(Boolean) : value)

export function Accordion(props: AccordionProps) {
  // `onValueChange` is taken out to keep it from `rootProps`, which would overwrite the handler
  // below. The handler reads it from `props` instead, where checking `type` also narrows its
  // signature.
  const { type, value, defaultValue, onValueChange: _, collapsible, className, ...rootProps } = props
  return (
    <AccordionPrimitive.Root<string>
      data-slot="accordion"
      multiple={type === 'multiple'}
      value={asList(value)}
      defaultValue={asList(defaultValue)}
      onValueChange={(openItems, details) => {
        // With "single", pressing the open item yields an empty list. If `collapsible` is set, the
        // caller gets the empty text; if not, `details.cancel()` keeps the item open and the
        // caller hears nothing.
        if (props.type === 'multiple') props.onValueChange?.(openItems)
        else if (openItems.length > 0 || collapsible) props.onValueChange?.(openItems[0] ?? '')
        else details.cancel()
      }}
      className={cn('flex w-full flex-col overflow-hidden rounded-xl border', className)}
      {...rootProps}
    />
  )
}

/**
 * `value` is the name under which `Accordion` lists the item as open, so it has to be unique
 * there.
 */
export function AccordionItem({ className, ...props }: ComponentProps<'div'> & { value: string; disabled?: boolean }) {
  return (
    <AccordionPrimitive.Item
      data-slot="accordion-item"
      className={cn('not-last:border-b transition-colors data-open:bg-sunken/50', className)}
      {...props}
    />
  )
}

const CHEVRON_CLASS = 'pointer-events-none ms-auto mt-1 size-4 shrink-0 text-ink-2'

/**
 * Both chevrons are rendered, and the trigger's `aria-expanded` decides which one shows.
 */
export function AccordionTrigger({ className, children, ...props }: ComponentProps<'button'>) {
  return (
    <AccordionPrimitive.Header className="flex">
      <AccordionPrimitive.Trigger
        data-slot="accordion-trigger"
        render={(trigger, { open }) => <button {...trigger} data-state={open ? 'open' : 'closed'} />}
        className={cn(
          'group/accordion-trigger flex flex-1 items-start justify-between gap-6 rounded-xl border border-transparent px-4 py-3 text-start font-medium text-sm',
          'focus-inset underline-offset-6 transition hover:underline',
          'data-disabled:pointer-events-none data-disabled:opacity-50',
          className,
        )}
        {...props}
      >
        {children}
        <ChevronDown
          data-slot="accordion-trigger-icon"
          className={cn(CHEVRON_CLASS, 'group-aria-expanded/accordion-trigger:hidden')}
        />
        <ChevronUp
          data-slot="accordion-trigger-icon"
          className={cn(CHEVRON_CLASS, 'hidden group-aria-expanded/accordion-trigger:block')}
        />
      </AccordionPrimitive.Trigger>
    </AccordionPrimitive.Header>
  )
}

/**
 * The height moves between 0 and the measured `--accordion-panel-height`. The bottom padding sits
 * on the inner element, since on the panel it would stop the height from shrinking to 0.
 * `className` goes to the inner element too.
 */
export function AccordionContent({ className, children, ...props }: ComponentProps<'div'>) {
  return (
    <AccordionPrimitive.Panel
      data-slot="accordion-content"
      className="h-(--accordion-panel-height) overflow-hidden px-4 text-sm transition-[height] data-ending-style:h-0 data-starting-style:h-0"
      {...props}
    >
      <div
        className={cn(
          'pb-4 [&_a]:underline [&_a]:underline-offset-3 [&_a]:hover:text-ink [&_p:not(:last-child)]:mb-4',
          className,
        )}
      >
        {children}
      </div>
    </AccordionPrimitive.Panel>
  )
}
