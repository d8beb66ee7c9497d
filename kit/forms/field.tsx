/*
 * Lays out form fields with their legends, labels, descriptions, separators and errors. The parts
 * share no state; they work together through `data-slot` names and named groups, with parents
 * styling children by slot and children reading the state of the field around them. Renaming a
 * slot therefore changes the layout elsewhere without any type error. Only the error part computes
 * something: it folds a list of errors into one text or a list.
 */
import { cva, type VariantProps } from 'class-variance-authority'
import { CircleAlert } from 'lucide-react'
import { type ComponentProps, useMemo } from 'react'
import { Separator } from '@/kit/containers/separator'
import { cn } from '@/kit/foundation/cn'
import { Label } from './label'

export function FieldSet({ className, ...props }: ComponentProps<'fieldset'>) {
  // A browser does not let a fieldset shrink below its content's minimum width; `min-w-0` lifts
  // that limit.
  return (
    <fieldset
      data-slot="field-set"
      className={cn(
        'flex min-w-0 flex-col gap-5 has-[>[data-slot=checkbox-group]]:gap-3 has-[>[data-slot=radio-group]]:gap-3',
        className,
      )}
      {...props}
    />
  )
}

type FieldLegendProps = ComponentProps<'legend'> & { variant?: 'legend' | 'label' }

export function FieldLegend({ variant = 'legend', className, ...props }: FieldLegendProps) {
  return (
    <legend
      data-slot="field-legend"
      data-variant={variant}
      className={cn('font-medium', variant === 'legend' ? 'mb-3 text-base' : 'mb-2 text-sm', className)}
      {...props}
    />
  )
}

/**
 * This is the container that responsive fields measure, so they turn into rows by the width of
 * this element and not of the window. Without it around them they stay columns.
 */
export function FieldGroup({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      data-slot="field-group"
      className={cn('@container/field-group flex w-full flex-col gap-5', className)}
      {...props}
    />
  )
}

/**
 * The `responsive` rules repeat the horizontal ones behind a container query, so a change to one
 * usually belongs in the other too. They also release `w-full` children, which would otherwise
 * claim the whole row.
 */
const fieldVariants = cva('group/field flex w-full min-w-0 data-[invalid=true]:text-danger', {
  variants: {
    orientation: {
      // No width rule here: a column stretches its children, and a switch or a narrow input keeps its own width.
      vertical: 'flex-col gap-2',
      horizontal: [
        'flex-row items-center gap-3 *:data-[slot=field-label]:flex-auto has-[>[data-slot=field-content]]:items-start',
        'has-[>[data-slot=field-content]]:[&>:is([role=checkbox],[role=radio])]:mt-px',
      ],
      responsive: [
        'flex-col gap-2 @md/field-group:flex-row @md/field-group:items-center @md/field-group:gap-3',
        '@md/field-group:[&>.w-full]:w-auto @md/field-group:*:data-[slot=field-label]:flex-auto',
        '@md/field-group:has-[>[data-slot=field-content]]:items-start',
        '@md/field-group:has-[>[data-slot=field-content]]:[&>:is([role=checkbox],[role=radio])]:mt-px',
      ],
    },
  },
})

type FieldProps = ComponentProps<'div'> & VariantProps<typeof fieldVariants>

/**
 * Sets neither `data-invalid` nor `data-disabled`: the caller passes them, and the colours and the
 * labels' opacity follow.
 */
export function Field({ orientation = 'vertical', className, ...props }: FieldProps) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: one control with its texts; FieldSet is the fieldset
    <div
      role="group"
      data-slot="field"
      data-orientation={orientation}
      className={cn(fieldVariants({ orientation }), className)}
      {...props}
    />
  )
}

export function FieldContent({ className, ...props }: ComponentProps<'div'>) {
  return <div data-slot="field-content" className={cn('flex min-w-0 flex-1 flex-col gap-1', className)} {...props} />
}

const LABEL_TEXT = 'flex items-center gap-2 font-medium text-sm leading-5.5 group-data-[disabled=true]/field:opacity-50'

/**
 * With a `Field` as its direct child, the label becomes a bordered card that can be pressed
 * anywhere, and it takes the chosen look when something inside has `data-checked`.
 */
export function FieldLabel({ className, ...props }: ComponentProps<typeof Label>) {
  return (
    <Label
      data-slot="field-label"
      className={cn(
        LABEL_TEXT,
        'has-[>[data-slot=field]]:w-full has-[>[data-slot=field]]:cursor-pointer has-[>[data-slot=field]]:rounded-lg has-[>[data-slot=field]]:border *:data-[slot=field]:p-4',
        'border-line-control has-data-checked:border-ink has-data-checked:bg-identity-soft',
        className,
      )}
      {...props}
    />
  )
}

/**
 * Carries the label's slot name so that the field's layout rules apply to it as well, though it is
 * a plain div tied to no control.
 */
export function FieldTitle({ className, ...props }: ComponentProps<'div'>) {
  return <div data-slot="field-label" className={cn(LABEL_TEXT, className)} {...props} />
}

export function FieldDescription({ className, ...props }: ComponentProps<'p'>) {
  return (
    <p
      data-slot="field-description"
      className={cn(
        'text-start font-normal text-caption text-ink-2 [&_a:hover]:text-palette-orange [&_a]:underline [&_a]:underline-offset-4',
        className,
      )}
      {...props}
    />
  )
}

/**
 * The line runs through the middle behind the text. The text's `bg-canvas` interrupts it, so on
 * another background that patch would show.
 */
export function FieldSeparator({ children, className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      data-slot="field-separator"
      data-content={Boolean(children)}
      className={cn('relative flex h-6 items-center justify-center text-sm', className)}
      {...props}
    >
      <Separator className="absolute inset-x-0 top-1/2" />
      {children && (
        <span data-slot="field-separator-content" className="relative bg-canvas px-3 text-ink-2">
          {children}
        </span>
      )}
    </div>
  )
}

type ErrorEntry = { message?: string } | null | undefined

function describeErrors(errors: readonly ErrorEntry[] = []) {
  // Empty messages become undefined, and the Set keeps the first of each text in its order. Two
  // errors that both say A leave one entry and so plain text, while A and a missing message leave
  // two and so a list.
  const messages = [...new Set(errors.map((error) => error?.message || undefined))]
  // With no errors, or none that has a message, this is undefined and `FieldError` draws nothing.
  if (messages.length <= 1) return messages[0]
  return (
    <ul className="flex list-disc flex-col gap-1 ps-4">
      {messages.map((message) => message && <li key={message}>{message}</li>)}
    </ul>
  )
}

type FieldErrorProps = ComponentProps<'div'> & { errors?: readonly ErrorEntry[] }

export function FieldError({ children, errors, className, ...props }: FieldErrorProps) {
  // `children` win over `errors`. An `errors` array built anew on each render is described anew
  // each time.
  const content = useMemo(() => children || describeErrors(errors), [children, errors])
  if (!content) return null
  // The icon's margin centres it on the first line of text, however many follow: with 20 px lines
  // and a 16 px icon it is 2 px.
  return (
    <div
      role="alert"
      data-slot="field-error"
      className={cn('flex items-start gap-1.5 text-caption text-danger [.text-center]:justify-center', className)}
      {...props}
    >
      <CircleAlert aria-hidden className="mt-[calc((1lh-1rem)/2)] size-4" />
      <div className="wrap-anywhere min-w-0">{content}</div>
    </div>
  )
}
