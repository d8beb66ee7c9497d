/*
 * Draws the closed state of a date field, either as a kit button or as a button that looks like an
 * input. Both looks take their ref and accessible name from useNameWithLabel, which joins the text
 * of the field's label with the shown day. The caller's props are spread after that, so an
 * `aria-label` of its own wins. In the input look the visible content is `aria-hidden`, as the
 * name already says it.
 */
import { CalendarIcon } from 'lucide-react'
import { type ComponentProps, type Ref, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { Button, type ButtonProps } from '@/kit/actions/button'
import { InputGroup, InputGroupAddon } from '@/kit/forms/input-group'
import { cn } from '@/kit/foundation/cn'
import { mergeRefs } from '@/kit/foundation/merge-refs'

export interface DateFieldLook {
  appearance?: 'input' | 'button'
  buttonVariant?: ButtonProps['variant']
  /** Anything but "center" aligns the text to the start. */
  textAlign?: 'right' | 'left' | 'center'
}

/**
 * `text` is drawn as it comes, be it a day or a placeholder; `isEmpty` only chooses the paler
 * colour.
 */
interface DateFieldTriggerProps extends ComponentProps<'button'>, DateFieldLook {
  text: string
  isEmpty: boolean
}

/** A button has one name and no value, so its label and its day must share the name, or one of them is never read. */
function useNameWithLabel(text: string, callerRef?: Ref<HTMLButtonElement>) {
  const button = useRef<HTMLButtonElement>(null)
  // Memoised, because a new callback ref on each render would make React detach and attach the
  // caller's ref every time.
  const ref = useMemo(() => mergeRefs(button, callerRef), [callerRef])
  const [label, setLabel] = useState('')
  // Without a dependency list this reads the label after every render, so a changed label is
  // caught at the field's next one. Setting an equal string does not render again, which ends the
  // cycle. Only the first label counts; with none the text is empty.
  useLayoutEffect(() => setLabel(button.current?.labels[0]?.textContent ?? ''))
  // The label "Start" and the day "15 Mehr" give "Start 15 Mehr"; without a label, trim removes
  // the leading space.
  return { ref, 'aria-label': `${label} ${text}`.trim() }
}

export function DateFieldTrigger({
  text,
  isEmpty,
  appearance = 'input',
  buttonVariant = 'secondary',
  textAlign = 'right',
  className,
  ref,
  ...props
}: DateFieldTriggerProps) {
  const naming = useNameWithLabel(text, ref)
  const isCentred = textAlign === 'center'

  // Unless centred, the text and the icon are pushed to opposite edges. The "default" variant
  // keeps its own text colour even when empty.
  if (appearance === 'button') {
    return (
      <Button
        type="button"
        variant={buttonVariant}
        {...naming}
        className={cn(
          'h-12 w-full min-w-0 shrink font-normal text-base',
          isEmpty && buttonVariant !== 'default' && 'text-ink-2',
          !isCentred && 'justify-between',
          className,
        )}
        {...props}
      >
        <span className="truncate">{text}</span>
        <CalendarIcon data-icon="inline-end" />
      </Button>
    )
  }

  // A real button, so that a label's click opens it and a disabled fieldset disables it.
  return (
    <button
      type="button"
      {...naming}
      aria-disabled={props.disabled || undefined}
      className={cn(
        'group/date-field block w-full min-w-0 rounded-lg outline-none disabled:pointer-events-none disabled:opacity-50',
        className,
      )}
      {...props}
    >
      <InputGroup
        aria-hidden
        className={cn(
          'large-text:h-auto large-text:min-h-12',
          'group-focus-visible/date-field:field-focus group-aria-expanded/date-field:border-ink',
          'group-aria-invalid/date-field:border-danger group-aria-invalid/date-field:ring-3 group-aria-invalid/date-field:ring-danger/20 group-aria-invalid/date-field:[--field-focus-color:var(--color-danger)]',
        )}
      >
        <span
          className={cn(
            'min-w-0 flex-1 truncate ps-3.5 pe-1.5 text-base large-text:whitespace-normal',
            isCentred ? 'text-center' : 'text-start',
            isEmpty ? 'text-ink-3' : 'text-ink',
          )}
        >
          {text}
        </span>
        <InputGroupAddon align="inline-end" className="cursor-pointer">
          <CalendarIcon className="size-5" />
        </InputGroupAddon>
      </InputGroup>
    </button>
  )
}
