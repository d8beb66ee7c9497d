/*
 * Offers the three choices of the checkout: for whom, how many seats and which coupon. Each field
 * is controlled by its parent and reports changes through a callback. Only the seats field keeps
 * something of its own, the text being typed, because that can differ from the number it stands
 * for.
 */
import { useState } from 'react'
import { toEnglishDigits, toPersianDigits } from '@/core/digits'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { Field, FieldTitle } from '@/kit/forms/field'
import { Input } from '@/kit/forms/input'
import { LabelledField } from '@/kit/forms/labelled-field'
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from '@/kit/forms/select'
import { Stepper } from '@/kit/forms/stepper'
import type { PurchaseIntent } from '../purchase-intent'
import type { SubscriptionCoupon } from '../subscription'
import { CHECKOUT_COPY } from './checkout-copy'

/**
 * Stands for null inside the select, whose values are strings. It is turned back into null before
 * `onChange`, so the parent does not see it.
 */
const NO_COUPON = 'none'

/**
 * Turns typed text into a whole number of at least 1. «۳.۷» gives 3; an empty text counts as 0 and
 * is raised to 1; letters give no finite number and also end at 1.
 */
export function readSeats(typed: string) {
  const count = Number(toEnglishDigits(typed))
  return Number.isFinite(count) ? Math.max(1, Math.floor(count)) : 1
}

interface IntentFieldProps {
  /** Null until it was chosen. */
  intent: PurchaseIntent | null
  /**
   * Called with the picked value; the field shows the change once `intent` comes back updated.
   */
  onPick: (intent: PurchaseIntent) => void
  disabled: boolean
}

export function IntentField({ intent, onPick, disabled }: IntentFieldProps) {
  return (
    <Field>
      <FieldTitle>{CHECKOUT_COPY.forWhom}</FieldTitle>
      <ChoiceGroup aria-label={CHECKOUT_COPY.forWhom} value={intent} onPick={onPick} disabled={disabled}>
        <ChoiceTile value="solo" label={CHECKOUT_COPY.alone} description={CHECKOUT_COPY.aloneHint} />
        <ChoiceTile value="team" label={CHECKOUT_COPY.withStaff} />
      </ChoiceGroup>
    </Field>
  )
}

interface SeatsFieldProps {
  seats: number
  onChange: (seats: number) => void
  currentStaff: number
  disabled: boolean
}

/**
 * The typed text is shown only while it still reads as `seats`. An emptied field reads as 1 and
 * stays empty while `seats` is 1; if the stepper then moves to 2, the two disagree and the field
 * shows ۲. Leaving the field drops the text.
 */
export function SeatsField({ seats, onChange, currentStaff, disabled }: SeatsFieldProps) {
  // An emptied field stays empty while it is typed in, or the next digit would land behind a 1.
  const [typed, setTyped] = useState<string | null>(null)
  // Only a warning: a number below the present staff is still passed on. With 4 colleagues, 3
  // seats show it and 4 do not.
  const warning = seats < currentStaff && <span className="text-warning">{CHECKOUT_COPY.tooFewSeats}</span>
  return (
    <LabelledField label={CHECKOUT_COPY.seats} help={warning}>
      {(link) => (
        <Stepper
          value={seats}
          onChange={onChange}
          fewer={CHECKOUT_COPY.fewerSeats}
          more={CHECKOUT_COPY.moreSeats}
          disabled={disabled}
        >
          <Input
            {...link}
            name="staffSeatCount"
            dir="ltr"
            inputMode="numeric"
            autoComplete="off"
            className="w-24 text-center font-semibold"
            disabled={disabled}
            value={toPersianDigits(typed !== null && readSeats(typed) === seats ? typed : seats)}
            onBlur={() => setTyped(null)}
            onChange={({ target: { value } }) => {
              // Both are set together: the raw text for display and the number read from it for
              // the parent. With just the second, an emptied field would jump to ۱.
              setTyped(value)
              onChange(readSeats(value))
            }}
          />
        </Stepper>
      )}
    </LabelledField>
  )
}

interface CouponFieldProps {
  coupons: SubscriptionCoupon[]
  /**
   * Null selects the entry for no coupon.
   */
  creditId: string | null
  onChange: (creditId: string | null) => void
  disabled: boolean
}

export function CouponField({ coupons, creditId, onChange, disabled }: CouponFieldProps) {
  return (
    <LabelledField label={CHECKOUT_COPY.coupon}>
      {(link) => (
        <Select
          value={creditId ?? NO_COUPON}
          disabled={disabled}
          onValueChange={(id) => onChange(id === NO_COUPON ? null : id)}
        >
          <SelectTrigger {...link} className="w-full">
            <SelectValue placeholder={CHECKOUT_COPY.noCoupon} />
          </SelectTrigger>
          <SelectContent>
            <SelectItem value={NO_COUPON}>{CHECKOUT_COPY.noCoupon}</SelectItem>
            {coupons.map(({ id, title, value }) => (
              <SelectItem key={id} value={id}>
                {CHECKOUT_COPY.couponOption(title, value)}
              </SelectItem>
            ))}
          </SelectContent>
        </Select>
      )}
    </LabelledField>
  )
}
