/*
 * Draws the form for one order line: service, staff, quantity, price and note. It keeps no values
 * of its own. Controls pass their part of the draft to the form object's change, and saving goes
 * through its submit, which also supplies the failure text shown above the button.
 */
import { Scissors } from 'lucide-react'
import { type FormEvent, useEffect, useId, useRef } from 'react'
import { toPersianDigits } from '@/core/digits'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { Field, FieldError, FieldGroup, FieldLabel } from '@/kit/forms/field'
import { Input } from '@/kit/forms/input'
import { LabelledField } from '@/kit/forms/labelled-field'
import { PriceInputField } from '@/kit/forms/price-input'
import { Stepper } from '@/kit/forms/stepper'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { OptionalDivider } from '@/kit/setup/optional-divider'
import { ITEM_EDITOR_COPY as COPY } from './item-editor-copy'
import { StaffRow } from './staff-row'
import type { ItemForm } from './use-item-form'

const NOTE_MAX_LENGTH = 500

/** On a short screen the end of the form lies behind the save button. */
function reveal(failure: HTMLElement | null) {
  // React calls this ref callback with the element when it mounts and with null when it goes. It
  // is defined outside the component so that its identity stays the same; a function made on each
  // render would be called again, and scroll, at every keystroke.
  failure?.scrollIntoView({ block: 'center' })
}

interface ItemFieldsProps {
  form: ItemForm
  saveLabel: string
  /** A stored line keeps its service. */
  onChangeService?: () => void
}

export function ItemFields({ form, saveLabel, onChangeService }: ItemFieldsProps) {
  const { draft, busy, change } = form

  const fields = useRef<HTMLFormElement>(null)
  // The list that the service was picked from is gone, and had the focus. Not a field: that would raise a keyboard.
  useEffect(() => {
    // The scroll comes first, and preventScroll keeps the focus from moving the page again. The
    // form can take the focus only because of its tabIndex of -1, which leaves it out of the tab
    // order.
    window.scrollTo(0, 0)
    fields.current?.focus({ preventScroll: true })
  }, [])

  function submit(event: FormEvent) {
    // Without this the browser would send the form itself and load the page anew.
    event.preventDefault()
    form.submit()
  }

  // Validation by the browser is off, so the messages come from form.submit. Without
  // onChangeService the service row loses its handler, hint and chevron together. The note gets
  // dir="auto" only while it has text, because an empty field with it would resolve to
  // left-to-right.
  return (
    <form
      ref={fields}
      tabIndex={-1}
      noValidate
      autoComplete="off"
      className="flex flex-col gap-5 outline-none"
      onSubmit={submit}
    >
      <ListGroup>
        <ListRow
          leading={<Scissors aria-hidden />}
          title={<bdi>{form.serviceName}</bdi>}
          description={onChangeService && COPY.changeService}
          chevron={Boolean(onChangeService)}
          disabled={busy}
          onClick={onChangeService}
        />
        {!form.isSolo && <StaffRow form={form} />}
      </ListGroup>

      <FieldGroup>
        <QuantityField quantity={draft.quantity} disabled={busy} onChange={(quantity) => change({ quantity })} />
        <PriceInputField
          label={COPY.price}
          value={draft.price}
          disabled={busy}
          onChange={({ target }) => change({ price: target.value })}
        />
        <OptionalDivider />
        <LabelledField label={COPY.note} help={COPY.noteHint}>
          {(link) => (
            <Input
              {...link}
              dir={draft.notes ? 'auto' : undefined}
              maxLength={NOTE_MAX_LENGTH}
              value={draft.notes}
              disabled={busy}
              onChange={(event) => change({ notes: event.target.value })}
            />
          )}
        </LabelledField>
      </FieldGroup>

      <FieldError ref={reveal}>{form.failure}</FieldError>
      <StickyFormActions>
        <Button type="submit" size="lg" busy={busy} disabled={!form.isReady}>
          {busy ? COPY.saving : saveLabel}
        </Button>
      </StickyFormActions>
    </form>
  )
}

interface QuantityFieldProps {
  quantity: number
  disabled: boolean
  onChange: (quantity: number) => void
}

/**
 * An output element can be labelled like an input, so the label's htmlFor works with the generated
 * id. No lower limit is set here; the form's isReady is what asks for a quantity of at least 1.
 */
function QuantityField({ quantity, disabled, onChange }: QuantityFieldProps) {
  const id = useId()
  return (
    <Field>
      <FieldLabel htmlFor={id}>{COPY.quantity}</FieldLabel>
      <Stepper value={quantity} onChange={onChange} fewer={COPY.fewer} more={COPY.more} disabled={disabled}>
        <output id={id} className="min-w-10 text-center text-headline">
          {toPersianDigits(quantity)}
        </output>
      </Stepper>
    </Field>
  )
}
