/*
 * Lists the booking requests that wait for an answer, one page at a time. The page component owns
 * the read and the pull to refresh, and hands the whole result to the list below it. Each card
 * takes its own decision and reports back, which removes its row at once.
 */
import { CalendarDays } from 'lucide-react'
import { Link, useRouter } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { appointmentPath } from '@/features/orders/order-paths'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { InlineRetryAlert } from '@/kit/feedback/inline-retry-alert'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { PullToRefreshWrapper } from '@/kit/feedback/pull-to-refresh-wrapper'
import { PageNumbers } from '@/kit/lists/page-numbers'
import { AppointmentCard } from '../appointment-card'
import { PENDING_COPY } from './pending-copy'
import { usePendingAppointments } from './use-pending-appointments'

/**
 * The hook runs even without a workspace, since hooks may not be called conditionally; only the
 * content depends on it.
 */
export function PendingAppointmentsPage() {
  const workspaceId = useWorkspaceId()
  const requests = usePendingAppointments(workspaceId)
  return (
    <PullToRefreshWrapper onRefresh={requests.refresh}>
      {workspaceId ? <RequestList {...requests} /> : <NoWorkspaceNotice />}
    </PullToRefreshWrapper>
  )
}

function RequestList(requests: ReturnType<typeof usePendingAppointments>) {
  const { appointments, pagination, isLoading, failure } = requests
  const router = useRouter()

  // A failure comes first and replaces even rows that are still held, as after a refusal.
  if (failure) return <InlineRetryAlert message={failure} onRetry={requests.refresh} />
  // The skeleton is only for a list with no rows. Going from page 1 to 2 keeps the rows of page 1
  // until the others arrive.
  if (isLoading && appointments.length === 0) return <ListSkeleton />
  // Loading also covers a redirect from a page past the end and the reload after the last row was
  // answered, so this text does not flash up in between.
  if (appointments.length === 0) {
    return (
      <AppEmptyState
        icon={CalendarDays}
        title={PENDING_COPY.empty}
        description={PENDING_COPY.emptyHint}
        action={
          <Button asChild variant="neutral">
            <Link href="/calendar">{PENDING_COPY.toCalendar}</Link>
          </Button>
        }
      />
    )
  }
  // An answered request leaves rows and total together: 20 of 45 shown becomes 19 of 44, before
  // any new read.
  return (
    <div className="mx-auto flex max-w-2xl flex-col gap-4 pb-1">
      <ul className="flex flex-col gap-3">
        {appointments.map((appointment) => (
          <AppointmentCard
            key={appointment.id}
            appointment={appointment}
            onClick={() => router.push(appointmentPath(appointment))}
            takesDecision
            onDecided={requests.remove}
          />
        ))}
      </ul>
      {pagination && (
        <>
          <p className="text-center text-caption text-ink-2">
            {PENDING_COPY.shown(appointments.length, pagination.total)}
          </p>
          <PageNumbers
            label={PENDING_COPY.pages}
            page={requests.page}
            pages={pagination.totalPages}
            isLoading={isLoading}
            onPageChange={requests.goToPage}
          />
        </>
      )}
    </div>
  )
}
