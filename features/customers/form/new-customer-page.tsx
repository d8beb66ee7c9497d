/*
 * Adds a customer, starting from an empty form, a contact from the phone or the body of an earlier
 * attempt that useRedo hands back. The outer page picks the starting values and replaces the form
 * when their source changes. The inner form sends the values and turns a refusal over a taken
 * phone number into a hint for the phone field, which stays until the number is edited or the form
 * is sent again.
 */
import { useState } from 'react'
import { useIntent } from '@/core/api/intent'
import { Link } from '@/core/router'
import { track } from '@/core/telemetry/tracker'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { useRedo } from '@/device/redo'
import { Button } from '@/kit/actions/button'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { toast } from '@/kit/feedback/toast'
import { NamedSentence } from '@/kit/format/named-sentence'
import { addCustomer } from '../add-customer'
import {
  type Customer,
  type CustomerConflict,
  type CustomerCreateBody,
  customerConflictOf,
  customerPath,
} from '../customer'
import { useCustomersStore } from '../customers-store'
import { CustomerForm, type CustomerPrefill } from './customer-form'
import type { CustomerFormValues } from './customer-schema'
import { CONFLICT_COPY, FORM_COPY } from './form-copy'
import { useContactPrefill } from './use-contact-prefill'

export function NewCustomerPage() {
  const workspaceId = useWorkspaceId()
  const { prefill, round, canPick, pickContact } = useContactPrefill()
  const redo = useRedo<CustomerCreateBody>('customer.create')
  if (!workspaceId) return <NoWorkspaceNotice />

  // The key joins the redo item and the contact round: it goes from undefined/0 to undefined/1
  // with the first contact, which mounts a new form with the new starting values. A contact wins
  // over the redo body.
  return (
    <div className="mx-auto flex max-w-2xl flex-col gap-3">
      {canPick && (
        <Button variant="link" className="min-h-11 self-start" onClick={pickContact}>
          {FORM_COPY.pickContact}
        </Button>
      )}
      <NewCustomerForm
        key={`${redo?.itemId}/${round}`}
        workspaceId={workspaceId}
        prefill={prefill ?? redo?.body}
        onCreated={({ id }) => redo?.settle(id)}
      />
    </div>
  )
}

interface NewCustomerFormProps {
  workspaceId: string
  prefill?: CustomerPrefill
  /**
   * The result is awaited, so a promise may be returned.
   */
  onCreated: (customer: Customer) => unknown
}

function NewCustomerForm({ workspaceId, prefill, onCreated }: NewCustomerFormProps) {
  const [conflict, setConflict] = useState<CustomerConflict | null>(null)
  const intent = useIntent()

  async function handleCreate(values: CustomerFormValues) {
    // Clears the old hint first, so that a retry that fails for another reason does not still
    // blame the phone number.
    setConflict(null)
    const customer = await addCustomer(workspaceId, values, intent, { quietConflict: true })
    // A redo item, if there is one, is settled with the new id before success is announced and the
    // customer enters the store.
    await onCreated(customer)
    toast.success(FORM_COPY.created)
    track('customer_created', { source: 'form' })
    useCustomersStore.getState().addCustomer(customer)
  }

  // Returns true when the error was a taken number and is now shown as a hint, and false for any
  // other error.
  function explain(error: unknown) {
    const taken = customerConflictOf(error)
    if (!taken) return false
    setConflict(taken)
    // Records whether a name came with the conflict, not the name itself.
    track('customer_duplicate', { source: 'form', deleted: taken.deleted, named: taken.fullName !== null })
    return true
  }

  return (
    <CustomerForm
      initialValues={prefill}
      onSubmit={handleCreate}
      onRefused={explain}
      exit="/customers"
      phoneError={conflict && <ConflictHint {...conflict} />}
      onPhoneChange={() => setConflict(null)}
    />
  )
}

/**
 * A deleted customer gets a plain sentence without name or link. Otherwise the two are
 * independent: no name gives the unnamed sentence, and no id leaves out the link.
 */
function ConflictHint({ deleted, customerId, fullName }: CustomerConflict) {
  if (deleted) return CONFLICT_COPY.deleted
  return (
    <>
      <span>{fullName ? <NamedSentence sentence={CONFLICT_COPY.named} name={fullName} /> : CONFLICT_COPY.unnamed}</span>{' '}
      {customerId && (
        <Link
          href={customerPath(customerId)}
          className="whitespace-nowrap py-3 font-semibold underline underline-offset-4"
        >
          {CONFLICT_COPY.open}
        </Link>
      )}
    </>
  )
}
