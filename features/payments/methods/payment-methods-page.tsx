/*
 * Lists the payment methods of a workspace for its owner, with a link for adding one. An address
 * that names a method to edit is sent on to the edit page before anything is read. Otherwise
 * MethodList reads the methods and shows an error, a skeleton, an empty state or the rows, tested
 * in that order.
 */
import { CreditCard, Plus } from 'lucide-react'
import { Link, Redirect, useQuery } from '@/core/router'
import { useLiveRead } from '@/core/use-changes'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { ListGroup } from '@/kit/lists/list-group'
import { PageHeader } from '@/shell/base/page-header'
import { paymentMethodsApi } from '../payment-methods-api'
import { editPaymentMethodPath, NEW_PAYMENT_METHOD_PATH } from '../payment-settings-paths'
import { MethodRow } from './method-row'
import { METHODS_COPY as COPY } from './methods-copy'
import { OwnerOnly } from './owner-only'

export function PaymentMethodsPage() {
  const methodToEdit = useQuery().get('edit')
  // Decided outside OwnerOnly, so the redirect happens whatever the permissions are and the list
  // is not mounted for it.
  if (methodToEdit) return <Redirect to={editPaymentMethodPath(methodToEdit)} />
  return <OwnerOnly>{(workspaceId) => <MethodList workspaceId={workspaceId} />}</OwnerOnly>
}

function MethodList({ workspaceId }: { workspaceId: string }) {
  const { status, data: methods, reload } = useLiveRead(['payment-methods'], paymentMethodsApi.list, workspaceId)
  // Made once for two places: the page header when there are methods, and the empty state when
  // there are none.
  const addButton = (
    <Button asChild>
      <Link href={NEW_PAYMENT_METHOD_PATH}>
        <Plus aria-hidden data-icon="inline-start" />
        {COPY.add}
      </Link>
    </Button>
  )

  if (status === 'failed') return <ErrorState title={COPY.listFailed} onRetry={reload} />
  // Comes after the test for failure, or a first read that failed would show the skeleton for
  // good. Missing data means not read yet, which differs from an empty list.
  if (!methods) return <ListSkeleton rows={3} />
  if (methods.length === 0) {
    return <AppEmptyState icon={CreditCard} title={COPY.empty} description={COPY.emptyHint} action={addButton} />
  }
  return (
    <>
      <PageHeader title={COPY.title} actions={addButton} />
      <ListGroup>
        {methods.map((method) => (
          <MethodRow key={method.id} method={method} />
        ))}
      </ListGroup>
    </>
  )
}
