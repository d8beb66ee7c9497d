/*
 * Keeps a price as a string of ASCII digits and draws it in Persian digits with group commas.
 * Typed text comes back through `useRewrittenText`, is cut to whole digits, and goes to `change`,
 * which updates the field's own digits and tells the owner. A new `value` from the owner flows the
 * other way, through `digitsFollowing`. The low-amount hint and the amount in words are worked out
 * from the digits on each render.
 */
import { type ComponentProps, type ReactNode, useEffect, useId, useMemo, useRef, useState } from 'react'
import { toEnglishDigits, toPersianDigits } from '@/core/digits'
import { Button } from '@/kit/actions/button'
import { numberToPersianWords } from '@/kit/format/number-words'
import { formatToman, groupDigits, TOMAN } from '@/kit/format/numbers'
import { cn } from '@/kit/foundation/cn'
import { mergeRefs } from '@/kit/foundation/merge-refs'
import { ariaTrue } from './aria'
import { FieldError } from './field'
import { type FieldChangeEvent, fieldChangeEvent } from './field-change-event'
import { Input } from './input'
import { Label } from './label'
import { digitsFollowing, lowAmountSuggestion, type PriceValue } from './price-digits'
import { useRewrittenText } from './use-rewritten-text'

const PRICE_INPUT_COPY = {
  label: 'قیمت',
  inWords: (words: string) => `${words} تومان`,
  lowAmount: (typed: number) => `${toPersianDigits(typed)} تومان؟ مبلغ کامل را بنویسید.`,
}

interface PriceInputProps extends Omit<ComponentProps<'input'>, 'value' | 'defaultValue' | 'onChange'> {
  value?: PriceValue
  /** Receives ASCII digits, or the empty text when the field was cleared. */
  onChange?: (digits: string) => void
  label?: ReactNode
  showPersianText?: boolean
  error?: string | null
  lowAmountHint?: boolean
  onLowAmountHint?: (typed: number) => void
}

const digitsOf = (text: string) => toEnglishDigits(text).replace(/\D/g, '')

/** A pasted amount may have a fraction, which a toman has not. A point that is typed among the digits only vanishes. */
function wholeDigitsOf(text: string, before: string) {
  const digits = digitsOf(text)
  // Only one or two digits after the last point count as a fraction: "1250.50" gives "1250", but
  // "12.500" gives "12500". A point typed into "1250" makes "12.50", whose digits are unchanged,
  // so they are returned before the cut could leave "12".
  return digits === before ? digits : digitsOf(toEnglishDigits(text).replace(/[.٫]\d{1,2}(?=\D*$)/, ''))
}

const isDigit = (character: string) => digitsOf(character) !== ''

function usePriceDigits(value: PriceValue) {
  const [digits, setDigits] = useState(() => digitsFollowing(value, ''))
  const [followed, setFollowed] = useState(value)
  // Setting state during render lets React start again before the old digits are shown.
  // `Object.is` takes NaN as equal to itself; with `!==` a NaN value would repeat this without
  // end.
  if (!Object.is(value, followed)) {
    setFollowed(value)
    setDigits(digitsFollowing(value, digits))
  }
  return [digits, setDigits] as const
}

export function PriceInput({
  value = '',
  onChange,
  onCompositionEnd,
  label = PRICE_INPUT_COPY.label,
  showPersianText = true,
  error,
  lowAmountHint = true,
  onLowAmountHint,
  className,
  ref,
  'aria-describedby': describedBy,
  ...props
}: PriceInputProps) {
  const id = useId()
  const input = useRef<HTMLInputElement>(null)
  const refs = useMemo(() => mergeRefs(input, ref), [ref])
  const [digits, setDigits] = usePriceDigits(value)

  function change(next: string) {
    // A zero typed in front leaves the owner's number as it is, so no new value would come to tidy the field.
    setDigits(typeof value === 'number' && value === Number(next) ? digitsFollowing(value, next) : next)
    // The owner gets the digits untidied: with the number 250 as value and "0250" typed, the field
    // holds "250" but "0250" is passed on.
    onChange?.(next)
  }
  const entry = useRewrittenText({
    text: toPersianDigits(groupDigits(digits, ',')),
    isKept: isDigit,
    onTyped: (typed) => change(wholeDigitsOf(typed, digits)),
    onCompositionEnd,
  })

  const amount = Number(digits)
  const suggestion = lowAmountHint && !error ? lowAmountSuggestion(amount) : null
  // An empty field counts as 0 and gets neither line. "250" brings the hint and no words, "2500"
  // the words and no hint, so the two can share the `-note` id.
  const words = showPersianText && !suggestion && amount > 0 ? numberToPersianWords(amount) : ''

  const lowAmount = suggestion?.typed
  const reportedLowAmount = useRef<number>(undefined)
  useEffect(() => {
    // Typing 2, 25, 250 reports three amounts, but going on to 2500 and back to 250 reports
    // nothing new, as the ref keeps the last low amount. It also stops a repeat when the caller
    // passes a new callback.
    if (lowAmount === undefined || lowAmount === reportedLowAmount.current) return
    reportedLowAmount.current = lowAmount
    onLowAmountHint?.(lowAmount)
  }, [lowAmount, onLowAmountHint])

  const descriptions = [describedBy, error && `${id}-error`, (suggestion || words) && `${id}-note`].filter(Boolean)

  return (
    <div data-slot="price-input" className="flex flex-col gap-1">
      {label && (
        <Label htmlFor={props.id ?? id} className="mb-1 block text-start">
          {label}
        </Label>
      )}
      <div dir="rtl" className="relative">
        <Input
          id={id}
          ref={refs}
          type="text"
          inputMode="numeric"
          autoComplete="off"
          dir="ltr"
          aria-invalid={ariaTrue(error)}
          aria-describedby={descriptions.join(' ') || undefined}
          className={cn('peer nums-price ps-16 pe-3 text-start', className)}
          {...entry}
          {...props}
        />
        <TomanSign />
      </div>
      <FieldError id={`${id}-error`}>{error}</FieldError>
      {suggestion && (
        <div data-slot="price-input-low-amount" className="mt-1 flex flex-wrap items-center gap-2">
          <p id={`${id}-note`} dir="rtl" className="font-normal text-caption text-warning">
            {PRICE_INPUT_COPY.lowAmount(suggestion.typed)}
          </p>
          <Button
            type="button"
            variant="tonal"
            size="sm"
            disabled={props.disabled}
            onClick={(event) => {
              // Takes the same path as typing, so the owner hears "250000" for a typed "250".
              change(String(suggestion.suggested))
              // The button goes with the hint. A keyboard needs somewhere to go on from; a tap must not raise one.
              if (event.detail === 0) input.current?.focus()
            }}
          >
            {formatToman(suggestion.suggested)}
          </Button>
        </div>
      )}
      {words && (
        <p id={`${id}-note`} dir="rtl" className="text-start text-ink-2 text-sm">
          {PRICE_INPUT_COPY.inWords(words)}
        </p>
      )}
    </div>
  )
}

/**
 * Has to stay after the input as its sibling, or `peer-disabled` would not dim it; taps pass
 * through to the field.
 */
function TomanSign() {
  return (
    <svg
      aria-hidden="true"
      viewBox="0 0 32 14"
      className="pointer-events-none absolute inset-y-0 end-3 my-auto h-3.5 w-8 select-none overflow-visible fill-current text-ink-2 peer-disabled:opacity-50"
    >
      <text x="16" y="10.5" fontSize="14" textAnchor="middle">
        {TOMAN}
      </text>
    </svg>
  )
}

interface PriceInputFieldProps extends Omit<PriceInputProps, 'onChange'> {
  onChange?: (event: FieldChangeEvent<number>) => void
}

/** `PriceInput` for a form's `Controller`; the event carries the amount as a number, 0 when the field is empty. */
export function PriceInputField({ label = '', onChange, ...props }: PriceInputFieldProps) {
  // The empty default label keeps `PriceInput` from falling back to its own. A cleared field sends
  // 0, and a 0 handed back as `value` becomes empty text again, so no zero appears.
  return (
    <PriceInput
      label={label}
      onChange={(digits) => onChange?.(fieldChangeEvent(Number(digits), props.name))}
      {...props}
    />
  )
}
