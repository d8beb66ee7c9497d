import { getErrorMessage } from '@/core/errors/error-message'
import { useQuery } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Alert, AlertDescription } from '@/kit/feedback/alert'
import { ErrorState } from '@/kit/feedback/error-state'
import { FormSkeleton } from '@/kit/feedback/form-skeleton'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { toast } from '@/kit/feedback/toast'
import { customerPath } from '../customer'
import { customersApi } from '../customers-api'
import { CUSTOMERS_COPY } from '../customers-copy'
import { useCustomersStore } from '../customers-store'
import { useCustomerProfile } from '../profile/use-customer-profile'
import { CustomerForm } from './customer-form'
import type { CustomerFormValues } from './customer-schema'
import { FORM_COPY } from './form-copy'

export function EditCustomerPage() {
  const workspaceId = useWorkspaceId()
  const customerId = useQuery().get('id')
  if (!workspaceId) return <NoWorkspaceNotice />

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
  const { customer, isCustomerLoading, customerError, refreshCustomer, showSavedCustomer } = useCustomerProfile({
    workspaceId,
    customerId,
  })

  async function save(values: CustomerFormValues) {
    const saved = await customersApi.updateCustomer(workspaceId, customerId, values)
    useCustomersStore.getState().updateCustomer(customerId, saved)
    await showSavedCustomer(saved)
    toast.success(FORM_COPY.saved)
  }

  if (customer) return <CustomerForm customer={customer} onSubmit={save} exit={customerPath(customerId)} />
  if (isCustomerLoading) return <FormSkeleton fields={4} />
  return (
    <ErrorState
      title={CUSTOMERS_COPY.loadFailed}
      body={getErrorMessage(customerError, FORM_COPY.notFound)}
      onRetry={refreshCustomer}
    />
  )
}
