import type { ComponentProps } from 'react'
import { toEnglishDigits } from '@/core/digits'
import { cn } from '@/kit/foundation/cn'
import { type FieldChangeEvent, fieldChangeEvent } from './field-change-event'
import { Input } from './input'
import { useRewrittenText } from './use-rewritten-text'

interface NumericInputProps extends Omit<ComponentProps<'input'>, 'value' | 'defaultValue' | 'onChange'> {
  value?: string
  /** Receives ASCII text as typed, so also "-" or "1..": reading a number out of it is the caller's work. */
  onChange?: (text: string) => void
  allowDecimal?: boolean
  allowNegative?: boolean
}

const everyCharacter = () => true

export function NumericInput({
  value = '',
  onChange,
  onCompositionEnd,
  maxLength,
  allowDecimal = false,
  allowNegative = false,
  className,
  ...props
}: NumericInputProps) {
  function accept(typed: string) {
    // A Persian keypad has its own decimal sign.
    const text = toEnglishDigits(typed).replaceAll('٫', '.')
    const unsigned = allowNegative ? text.replace(/^-/, '') : text
    if ((allowDecimal ? /^[\d.]*$/ : /^\d*$/).test(unsigned)) onChange?.(maxLength ? text.slice(0, maxLength) : text)
  }
  const entry = useRewrittenText({ text: value, isKept: everyCharacter, onTyped: accept, onCompositionEnd })

  return (
    <Input
      type="text"
      inputMode="numeric"
      dir="ltr"
      maxLength={maxLength || undefined}
      className={cn('text-start', className)}
      {...entry}
      {...props}
    />
  )
}

interface NumericInputFieldProps extends Omit<NumericInputProps, 'value' | 'onChange'> {
  value?: number | string | null
  onChange?: (event: FieldChangeEvent<string>) => void
}

/** `NumericInput` for a form's `Controller`; the event carries the text, not a number. */
export function NumericInputField({ value, onChange, ...props }: NumericInputFieldProps) {
  return (
    <NumericInput
      value={String(value ?? '')}
      onChange={(text) => onChange?.(fieldChangeEvent(text, props.name))}
      {...props}
    />
  )
}
