/*
 * Opens the form for the payment method named by the id in the address, inside OwnerOnly, which
 * supplies the workspace id. The method is picked out of the full list.
 */
import { useQuery } from '@/core/router'
import { useRead } from '@/core/use-read'
import { ErrorState } from '@/kit/feedback/error-state'
import { FormSkeleton } from '@/kit/feedback/form-skeleton'
import { paymentMethodsApi } from '../payment-methods-api'
import { METHODS_COPY as COPY } from './methods-copy'
import { OwnerOnly } from './owner-only'
import { PaymentMethodForm } from './payment-method-form'

export function EditPaymentMethodPage() {
  return <OwnerOnly>{(workspaceId) => <EditMethod workspaceId={workspaceId} />}</OwnerOnly>
}

function EditMethod({ workspaceId }: { workspaceId: string }) {
  const methodId = useQuery().get('id')
  // The server has no route for a single method.
  const { status, data: methods, reload } = useRead(paymentMethodsApi.list, workspaceId)
  const method = methods?.find(({ id }) => id === methodId)

  // Failure and loading come first, because the method is also undefined while there is no list.
  if (status === 'failed') return <ErrorState title={COPY.methodFailed} onRetry={reload} />
  if (status === 'loading') return <FormSkeleton />
  if (!method) return <ErrorState title={COPY.notFound} onRetry={reload} />
  // The key gives another method a newly mounted form, so no state of the former one stays.
  return <PaymentMethodForm key={method.id} mode="edit" workspaceId={workspaceId} method={method} />
}
