/*
 * Lets the user correct the customer's names before the wizard moves on, and shows the phone
 * without letting it be edited. It reads the customer itself and reports through onReadyChange
 * whether the step is complete. The parent calls persistBeforeNext through the ref and may advance
 * only on true. A saved customer goes both into this step's read and into the wizard.
 */
import { type Ref, useImperativeHandle, useLayoutEffect, useState } from 'react'
import { reasonOr, tellFailure } from '@/core/api/tell-failure'
import { toPersianDigits } from '@/core/digits'
import { statusOf } from '@/core/errors/app-error'
import { getErrorMessage } from '@/core/errors/error-message'
import { Link } from '@/core/router'
import { useRead } from '@/core/use-read'
import { editCustomerPath } from '@/features/customers/customer'
import { customersApi } from '@/features/customers/customers-api'
import { InlineRetryAlert } from '@/kit/feedback/inline-retry-alert'
import { toast } from '@/kit/feedback/toast'
import { FieldError } from '@/kit/forms/field'
import { Input } from '@/kit/forms/input'
import { LabelledField } from '@/kit/forms/labelled-field'
import { CUSTOMER_STEP_COPY as COPY, WIZARD_STEP_HINTS } from './completion-copy'
import type { WizardStepProps } from './use-order-completion-wizard'
import { WizardStepHeading, WizardWaiting } from './wizard-step-frame'

export interface CustomerStepHandle {
  /** Saves a changed name; resolves to whether the wizard may move on. */
  persistBeforeNext(): Promise<boolean>
}

interface WizardCustomerStepProps extends WizardStepProps {
  ref: Ref<CustomerStepHandle>
  isSaving: boolean
  onReadyChange: (isReady: boolean) => void
}

/**
 * One list serves the types, the checks and the inputs, and its order is the order on screen.
 */
const NAME_FIELDS = ['firstName', 'lastName'] as const

type Names = Record<(typeof NAME_FIELDS)[number], string>

export function WizardCustomerStep({ wizard, order, ref, isSaving, onReadyChange }: WizardCustomerStepProps) {
  const { workspaceId } = wizard
  // An empty id becomes null like a missing one, and the markup then says that the order has no
  // customer.
  const read = useRead(customersApi.getCustomerById, workspaceId, order.customerId || null)
  // A visit outlives its customer's deletion, and carries the name and the phone itself.
  const isDeleted = read.status === 'failed' && statusOf(read.error) === 404 && Boolean(order.customer)
  // A 404 with a customer on the order shows that copy, locked. While loading, or after another
  // failure such as a 500, this is undefined and the step cannot be ready.
  const customer = isDeleted ? order.customer : read.status === 'loaded' ? read.data : undefined
  // Null until the first keystroke, so the fields follow the server. From then on it holds both
  // names, and a later read does not overwrite them.
  const [typed, setTyped] = useState<Names | null>(null)
  const stored = { firstName: customer?.firstName ?? '', lastName: customer?.lastName ?? '' }
  const names = typed ?? stored
  // A name of nothing but spaces counts as missing.
  const hasNames = NAME_FIELDS.every((field) => names[field].trim())
  // The phone is required although it can only be changed on the edit page. A deleted customer
  // passes unchecked, as nothing about it can be saved any more.
  const isValid = isDeleted || (hasNames && Boolean(customer?.phone?.trim()))

  // Reports before paint, so the parent does not show a stale state first. The cleanup withdraws
  // readiness when the step goes away. onReadyChange should keep its identity between renders, or
  // each render would report false and then the value again.
  useLayoutEffect(() => {
    onReadyChange(isValid)
    return () => onReadyChange(false)
  }, [isValid, onReadyChange])

  async function persistBeforeNext() {
    if (!customer || !isValid) {
      toast.error(customer ? COPY.namesMissing : COPY.missing)
      return false
    }
    // Compares the raw text: "Sara " against a stored "Sara" is a change and is sent trimmed.
    // Untouched names cost no request.
    if (isDeleted || NAME_FIELDS.every((field) => names[field] === stored[field])) return true
    try {
      const body = { firstName: names.firstName.trim(), lastName: names.lastName.trim() }
      const saved = await customersApi.updateCustomer(workspaceId, customer.id, body)
      // The read must hold the new names once the typed ones are dropped, or the fields would fall
      // back to the old ones. The wizard needs them too, for the summary in the last step.
      read.setData(saved)
      setTyped(null)
      wizard.setCustomer(saved)
      return true
    } catch (error) {
      // The typed names are kept, so the next attempt sends them again.
      tellFailure(error, reasonOr(COPY.saveFailed))
      return false
    }
  }
  // Without a dependency list the handle is renewed at each render. A fixed one would save the
  // names from an earlier render.
  useImperativeHandle(ref, () => ({ persistBeforeNext }))

  // The order of the branches matters: a deleted customer is also a failed read, and must get past
  // the retry alert to reach the locked fields.
  return (
    <>
      <WizardStepHeading wizard={wizard} hint={WIZARD_STEP_HINTS.customer} />
      {!order.customerId ? (
        <FieldError className="text-body-sm">{COPY.noCustomer}</FieldError>
      ) : read.status === 'failed' && !isDeleted ? (
        <InlineRetryAlert message={getErrorMessage(read.error, COPY.loadFailed)} onRetry={read.reload} />
      ) : !customer ? (
        <WizardWaiting text={COPY.loading} />
      ) : (
        <div className="flex flex-col gap-5">
          <div className="grid gap-5 sm:grid-cols-2">
            {NAME_FIELDS.map((field) => (
              <LabelledField
                key={field}
                label={COPY[field]}
                error={!isDeleted && !names[field].trim() && COPY.namesMissing}
              >
                {(link) => (
                  <Input
                    {...link}
                    dir={names[field] ? 'auto' : undefined}
                    autoComplete="off"
                    value={names[field]}
                    disabled={isSaving || isDeleted}
                    onChange={(event) => setTyped({ ...names, [field]: event.target.value })}
                  />
                )}
              </LabelledField>
            ))}
          </div>
          <LabelledField label={COPY.phone}>
            {(link) => <Input {...link} dir="ltr" disabled readOnly value={toPersianDigits(customer.phone ?? '')} />}
          </LabelledField>
          {isDeleted ? (
            <p className="text-body-sm text-ink-2">{COPY.deleted}</p>
          ) : (
            <Link
              href={editCustomerPath(customer.id)}
              className="-my-2.5 self-start py-2.5 text-body-sm underline underline-offset-4"
            >
              {COPY.editRest}
            </Link>
          )}
        </div>
      )}
    </>
  )
}
