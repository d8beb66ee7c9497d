/*
 * Lists the cards that customers are shown for deposits, within the deposit settings. The
 * workspace's payment methods are read live and filtered by `isVisibleDepositCard`, and each one
 * left is drawn by `DepositCardDetails`. When none is left, the owner gets a link to the payment
 * methods and others get the same message as plain text.
 */
import { Link } from '@/core/router'
import { useLiveRead } from '@/core/use-changes'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { Button } from '@/kit/actions/button'
import { InlineRetryAlert } from '@/kit/feedback/inline-retry-alert'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SectionHeader } from '@/kit/lists/section-header'
import { DepositCardDetails } from '../bank-transfer/deposit-card-details'
import { isVisibleDepositCard } from '../deposit-eligibility'
import { METHODS_COPY } from '../methods/methods-copy'
import { paymentMethodsApi } from '../payment-methods-api'
import { PAYMENT_METHODS_PATH } from '../payment-settings-paths'
import { SETTINGS_COPY as COPY, POLICY_COPY } from './policy-copy'

export function DepositCards({ workspaceId }: { workspaceId: string }) {
  const { isOwner } = useWorkspaceAccess()
  const { status, data: methods, reload } = useLiveRead(['payment-methods'], paymentMethodsApi.list, workspaceId)
  // Stays undefined until methods have been read. The empty message therefore asks for a length of
  // exactly 0, and does not appear while loading or after a failed first read.
  const cards = methods?.filter(isVisibleDepositCard)
  // The edit link is built for every card, whoever is looking; `DepositCardDetails` drops it for
  // those who are not the owner. It carries the card's id in the `edit` parameter.
  return (
    <section className="flex flex-col gap-2">
      <SectionHeader title={COPY.cards} />
      {status === 'failed' && <InlineRetryAlert message={METHODS_COPY.listFailed} onRetry={reload} />}
      {status === 'loading' && <ListSkeleton rows={1} />}
      {cards?.length === 0 && (
        <ListGroup>
          {isOwner ? (
            <ListRow asChild title={METHODS_COPY.title} description={COPY.noVisibleCard}>
              <Link href={PAYMENT_METHODS_PATH} />
            </ListRow>
          ) : (
            <ListRow title={COPY.noVisibleCard} />
          )}
        </ListGroup>
      )}
      {cards?.map((card) => (
        <DepositCardDetails
          key={card.id}
          method={card}
          action={
            <Button asChild variant="neutral" size="sm">
              <Link href={`${PAYMENT_METHODS_PATH}?${new URLSearchParams({ edit: card.id })}`}>
                {POLICY_COPY.editCard}
              </Link>
            </Button>
          }
        />
      ))}
    </section>
  )
}
