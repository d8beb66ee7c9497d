/*
 * Lets a number be typed in Persian digits while the caller sees a number or nothing. The text is
 * kept in local state next to the caller's value, and each render compares the two.
 */
import { type ComponentProps, useState } from 'react'
import { toPersianDigits } from '@/core/digits'
import { NumericInput } from '@/kit/forms/numeric-input'
import { isFiniteNumber } from '../model/survey-answers'

interface NumberTextInputProps extends Omit<ComponentProps<typeof NumericInput>, 'value' | 'onChange'> {
  value?: number
  onChange: (value?: number) => void
}

const finiteOrNothing = (value: unknown) => (isFiniteNumber(value) ? value : undefined)
/**
 * Empty text needs its own case because Number('') is 0. A lone "-" gives NaN and so counts as
 * nothing.
 */
const readNumber = (text: string) => finiteOrNothing(text === '' ? undefined : Number(text))

/** Keeps the text beside its number: "-" and "1." must stay on screen while they are being typed. */
export function NumberTextInput({ value, onChange, ...props }: NumberTextInputProps) {
  const number = finiteOrNothing(value)
  const [text, setText] = useState('')
  // Replaces the text only when it reads as a different number. "1." reads as 1 and stays; if the
  // caller's value becomes 7, the text becomes "7". Setting state during render avoids showing the
  // stale text first.
  if (readNumber(text) !== number) setText(String(number ?? ''))

  return (
    <NumericInput
      inputMode={props.allowDecimal ? 'decimal' : 'numeric'}
      autoComplete="off"
      value={toPersianDigits(text)}
      onChange={(typed) => {
        // Text and number must change together, or the check during render would overwrite what
        // was just typed.
        setText(typed)
        onChange(readNumber(typed))
      }}
      {...props}
    />
  )
}
