/*
 * Shows one form for creating and for editing a payment method. All fields write into a single
 * draft through patch; the draft is validated, compared with its starting value and, on submit,
 * turned into a request. Creating sends the whole draft under an intent, while editing hands only
 * the changed fields to updateMethod. The fields shown follow the type and the provider in the
 * draft, and useFormPage takes care of saving and leaving.
 */
import { type SubmitEvent, useId, useState } from 'react'
import { useIntent } from '@/core/api/intent'
import { changedSince } from '@/core/changed-fields'
import { useRouter } from '@/core/router'
import { sameJson } from '@/core/same-json'
import { SAVE_CHANGES } from '@/core/shared-copy'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { Field, FieldGroup, FieldTitle } from '@/kit/forms/field'
import { Input } from '@/kit/forms/input'
import { LabelledField } from '@/kit/forms/labelled-field'
import { useAttempt } from '@/kit/forms/use-attempt'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SwitchRow } from '@/kit/lists/switch-row'
import { useFormPage } from '@/shell/base/use-form-page'
import { BankTransferFields } from '../bank-transfer/bank-transfer-fields'
import { depositCardField } from '../deposit-eligibility'
import type { CheckoutVisibility, CreatablePaymentMethodType, PaymentMethod } from '../payment-method'
import {
  CHECKOUT_VISIBILITY_OPTIONS,
  getPaymentMethodTypeLabel,
  PAYMENT_METHOD_TYPE_HINTS,
} from '../payment-method-labels'
import { paymentMethodsApi } from '../payment-methods-api'
import { PAYMENT_METHODS_PATH } from '../payment-settings-paths'
import { ConnectionCheck } from './connection-check'
import { GatewayFields } from './gateway-fields'
import { createBodyOf, draftErrorsOf, draftOf, type MethodDraft, newDraft, updateBodyOf } from './method-draft'
import { METHOD_FORM_COPY as COPY, METHODS_COPY } from './methods-copy'
import { updateMethod } from './update-method'

/**
 * A union on mode: a new method brings its type and a way back to the choice, a stored one brings
 * the method itself. Checking mode is what lets the code below reach either set.
 */
type PaymentMethodFormProps = { workspaceId: string } & (
  | { mode: 'create'; type: CreatablePaymentMethodType; onChangeType: () => void }
  | { mode: 'edit'; method: PaymentMethod }
)

/** Takes its starting values once: give it a key. */
export function PaymentMethodForm(props: PaymentMethodFormProps) {
  const { workspaceId, mode } = props
  const stored = mode === 'edit' ? props.method : undefined
  const router = useRouter()
  // Kept in state so that it stays the same object while the form lives. If it followed the props,
  // a method read again would shift the base that the changes are measured from.
  const [start] = useState(() => (mode === 'edit' ? draftOf(props.method) : newDraft(props.type)))
  const [draft, setDraft] = useState(start)
  // Merges into the current draft rather than the one of this render, so two patches made before
  // the next render both take effect.
  const patch = (fields: Partial<MethodDraft>) => setDraft((current) => ({ ...current, ...fields }))
  const { errors, passes } = useAttempt(draftErrorsOf(draft, mode))
  const intent = useIntent()
  // The outer arrow is needed because changedSince returns a function. Given to useState directly,
  // that function would be called as an initialiser and its result stored instead.
  const [changesIn] = useState(() => changedSince(start))
  // Compares contents, since each patch makes a new object. Typing a letter and deleting it again
  // leaves the form unchanged.
  const isChanged = !sameJson(draft, start)
  const { busy, save, leave, sheet } = useFormPage({
    isDirty: isChanged,
    exit: PAYMENT_METHODS_PATH,
    onSaved: () => router.replace(PAYMENT_METHODS_PATH),
  })

  function write() {
    // Only the changes are passed on, because updateMethod lays them over the method as the server
    // holds it then. Sending the whole draft would write back fields that somebody else has
    // altered since this form was opened.
    if (mode === 'edit') return updateMethod(workspaceId, props.method.id, changesIn(draft))
    const body = createBodyOf(draft, props.type)
    // The key given by the intent travels with the create request. The update callback covers the
    // case where a method already exists for this intent: it writes the present draft to that id
    // instead of creating a second method.
    return intent.send(body, (key) => paymentMethodsApi.create(workspaceId, body, key), {
      update: ({ id }) => paymentMethodsApi.update(workspaceId, id, updateBodyOf(draft)),
    })
  }

  // The default is prevented first, or the browser would reload the page. The form element goes to
  // passes, and save runs only when that returns true.
  function submit(event: SubmitEvent<HTMLFormElement>) {
    event.preventDefault()
    if (passes(event.currentTarget)) void save(write)
  }

  const typeRow = {
    title: COPY.type,
    trailing: getPaymentMethodTypeLabel(draft.type),
    help: PAYMENT_METHOD_TYPE_HINTS[draft.type],
  }
  const isGateway = draft.type === 'ONLINE_GATEWAY'
  // What switching the card off for customers returns to. A method that started as public becomes
  // staff only; one that started with another visibility gets that one back, so switching on and
  // off again leaves no change.
  const visibilityWhenHidden = start.checkoutVisibility === 'PUBLIC' ? 'STAFF_ONLY' : start.checkoutVisibility

  return (
    <>
      <form noValidate autoComplete="off" onSubmit={submit}>
        <FieldGroup>
          <LabelledField label={COPY.name} error={errors.name}>
            {(link) => (
              <Input
                {...link}
                dir={draft.name ? 'auto' : undefined}
                value={draft.name}
                disabled={busy}
                onChange={(event) => patch({ name: event.target.value })}
              />
            )}
          </LabelledField>
          <ListGroup>
            {mode === 'create' ? (
              <ListRow {...typeRow} asChild disabled={busy}>
                <button type="button" onClick={() => leave(props.onChangeType)} />
              </ListRow>
            ) : (
              <ListRow {...typeRow} />
            )}
          </ListGroup>
          {isGateway && (
            <GatewayFields isStored={mode === 'edit'} draft={draft} patch={patch} errors={errors} disabled={busy} />
          )}
          {stored && isGateway && draft.provider === 'digipay' && (
            <ConnectionCheck workspaceId={workspaceId} methodId={stored.id} hasUnsavedChanges={isChanged} />
          )}
          {draft.type === 'BANK_TRANSFER' ? (
            <BankTransferFields
              idPrefix="payment-method"
              value={{ ...draft, showToCustomer: draft.checkoutVisibility === 'PUBLIC' }}
              onChange={({ showToCustomer, ...details }) => {
                // Undefined means that the switch was not touched, while false means that it was
                // turned off, so a plain truth test would mix them up. The visibility is stored in
                // place of the switch, which is no field of the draft.
                if (showToCustomer === undefined) patch(details)
                else patch({ checkoutVisibility: showToCustomer ? 'PUBLIC' : visibilityWhenHidden })
              }}
              errors={errors}
              savedBankName={depositCardField(stored, 'bankName')}
              savedCardNumber={depositCardField(stored, 'cardNumber')}
              disabled={busy}
            />
          ) : (
            <VisibilityField
              value={draft.checkoutVisibility}
              disabled={busy}
              onValueChange={(checkoutVisibility) => patch({ checkoutVisibility })}
            />
          )}
          {stored && (
            <ListGroup>
              <SwitchRow
                title={METHODS_COPY.active}
                help={COPY.activeHelp}
                checked={draft.isActive}
                disabled={busy}
                onCheckedChange={(isActive) => patch({ isActive })}
              />
            </ListGroup>
          )}
        </FieldGroup>
        <StickyFormActions>
          <Button type="submit" busy={busy}>
            {stored ? SAVE_CHANGES : COPY.create}
          </Button>
        </StickyFormActions>
      </form>
      {sheet}
    </>
  )
}

interface VisibilityFieldProps {
  value: CheckoutVisibility
  disabled: boolean
  onValueChange: (value: CheckoutVisibility) => void
}

/**
 * The title is tied to the group through a generated id, so several such fields could stand on one
 * page without their labels clashing.
 */
function VisibilityField(choice: VisibilityFieldProps) {
  const labelId = useId()
  return (
    <Field>
      <FieldTitle id={labelId}>{COPY.visibility}</FieldTitle>
      <ChoiceGroup aria-labelledby={labelId} {...choice}>
        {CHECKOUT_VISIBILITY_OPTIONS.map(({ value, title, description }) => (
          <ChoiceTile key={value} value={value} label={title} description={description} />
        ))}
      </ChoiceGroup>
    </Field>
  )
}
