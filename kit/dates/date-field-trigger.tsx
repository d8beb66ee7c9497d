import { CalendarIcon } from 'lucide-react'
import type { ComponentProps } from 'react'
import { Button, type ButtonProps } from '@/kit/actions/button'
import { InputGroup, InputGroupAddon } from '@/kit/forms/input-group'
import { cn } from '@/kit/foundation/cn'

export interface DateFieldLook {
  appearance?: 'input' | 'button'
  buttonVariant?: ButtonProps['variant']
  /** Anything but "center" aligns the text to the start. */
  textAlign?: 'right' | 'left' | 'center'
}

interface DateFieldTriggerProps extends ComponentProps<'button'>, DateFieldLook {
  text: string
  isEmpty: boolean
}

export function DateFieldTrigger({
  text,
  isEmpty,
  appearance = 'input',
  buttonVariant = 'secondary',
  textAlign = 'right',
  className,
  ...props
}: DateFieldTriggerProps) {
  const isCentred = textAlign === 'center'

  if (appearance === 'button') {
    return (
      <Button
        type="button"
        variant={buttonVariant}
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
      aria-label={text}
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
          'group-focus-visible/date-field:field-focus group-aria-expanded/date-field:border-ink',
          'group-aria-invalid/date-field:border-danger group-aria-invalid/date-field:ring-3 group-aria-invalid/date-field:ring-danger/20 group-aria-invalid/date-field:[--field-focus-color:var(--color-danger)]',
        )}
      >
        <span
          className={cn(
            'min-w-0 flex-1 truncate ps-3.5 pe-1.5 text-base',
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
