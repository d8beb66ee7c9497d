/*
 * Edits one existing customer, chosen by the id in the address. The page first settles that there
 * is a workspace and an id; the inner form then reads the customer and shows a skeleton or an
 * error until there is something to edit. Saving sends the changes to the server and passes the
 * server's answer, not the typed values, to the customers store and to keepAnswer.
 */
import { useMemo } from 'react'
import { changedSince } from '@/core/changed-fields'
import { getErrorMessage } from '@/core/errors/error-message'
import { keepAnswer } from '@/core/follow-changes'
import { useQuery } from '@/core/router'
import { useRead } from '@/core/use-read'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Alert, AlertDescription } from '@/kit/feedback/alert'
import { ErrorState } from '@/kit/feedback/error-state'
import { FormSkeleton } from '@/kit/feedback/form-skeleton'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { toast } from '@/kit/feedback/toast'
import { formValuesOf } from '../add-customer'
import { customerPath } from '../customer'
import { customerKey } from '../customer-keys'
import { customersApi } from '../customers-api'
import { CUSTOMERS_COPY } from '../customers-copy'
import { useCustomersStore } from '../customers-store'
import { CustomerForm } from './customer-form'
import type { CustomerFormInput, CustomerFormValues } from './customer-schema'
import { FORM_COPY } from './form-copy'

export function EditCustomerPage() {
  const workspaceId = useWorkspaceId()
  const customerId = useQuery().get('id')
  if (!workspaceId) return <NoWorkspaceNotice />

  // The key ties the form to one customer: another id in the address mounts a new form, so values
  // typed for the first cannot be saved to the second.
  return (
    <div className="mx-auto max-w-2xl">
      {customerId ? (
        <EditCustomerForm key={customerId} workspaceId={workspaceId} customerId={customerId} />
      ) : (
        <Alert>
          <AlertDescription>{CUSTOMERS_COPY.pickAgain}</AlertDescription>
        </Alert>
      )}
    </div>
  )
}

function EditCustomerForm({ workspaceId, customerId }: { workspaceId: string; customerId: string }) {
  const { status, data: customer, error, reload } = useRead(customersApi.getCustomerById, workspaceId, customerId)
  // Compares against the values of the loaded customer and is undefined until there is one. As a
  // hook it has to stay above the early returns below.
  const changesIn = useMemo(() => customer && changedSince<CustomerFormInput>(formValuesOf(customer)), [customer])

  async function save(values: CustomerFormValues) {
    const saved = await customersApi.updateCustomer(workspaceId, customerId, changesIn?.(values) ?? values)
    // Reached only when the update succeeded: a rejection leaves `save` before the store or the
    // toast is touched.
    useCustomersStore.getState().updateCustomer(customerId, saved)
    // Not awaited, so the toast does not wait for it.
    void keepAnswer(customerKey(workspaceId, customerId), saved)
    toast.success(FORM_COPY.saved)
  }

  // Tested before the missing customer: in the other order a failed read without data would stay
  // on the skeleton and offer no retry.
  if (status === 'failed') {
    return (
      <ErrorState
        title={CUSTOMERS_COPY.loadFailed}
        body={getErrorMessage(error, FORM_COPY.notFound)}
        onRetry={reload}
      />
    )
  }
  if (!customer) return <FormSkeleton fields={4} />
  return <CustomerForm customer={customer} onSubmit={save} exit={customerPath(customerId)} />
}
