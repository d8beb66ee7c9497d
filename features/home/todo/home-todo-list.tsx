/*
 * Gathers what waits for the user on home into two groups: tasks left to do, and advice from the
 * guide. HomeTodoList reads each source through its own hook and draws a row for whatever that
 * source has, so one that is still loading or empty just leaves its row out. Refunds and cancelled
 * visits share one fold, held in showsAll. The small row components turn a record into an icon, a
 * path and two texts, and leave the look to TaskRow.
 */
import { CalendarX, HandCoins, type LucideIcon } from 'lucide-react'
import { useState } from 'react'
import { toPersianDigits } from '@/core/digits'
import { Link } from '@/core/router'
import { type Appointment, mapApiAppointmentToStore } from '@/features/calendar/appointment'
import { CANCEL_REASON_LABELS } from '@/features/calendar/appointment-status'
import type { DepositToRefund } from '@/features/orders/action-required'
import { appointmentPath, orderPath } from '@/features/orders/order-paths'
import { useActionRequired } from '@/features/orders/use-action-required'
import { useSettleCount } from '@/features/orders/use-settle-count'
import { formatToman } from '@/features/payments/deposit-labels'
import { useManagesDeposits } from '@/features/payments/use-manages-deposits'
import { usePendingOwnerSurvey } from '@/features/surveys/use-survey-reads'
import { useSurveyViewer } from '@/features/surveys/use-survey-viewer'
import { formatJalaliDay, formatTime } from '@/kit/format/day-and-time'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow, type ListRowProps } from '@/kit/lists/list-row'
import { IconCircle } from '@/kit/marks/icon-circle'
import { getTool } from '@/shell/base/navigation/catalog'
import { HOME_COPY } from '../home-copy'
import { customerNameOf } from '../today/today'
import { trackHomeEvent } from '../track-home-event'
import { AppUpdateRow } from './app-update-row'
import { OwnerSurveyRow } from './owner-survey-row'
import { RecommendationRow } from './recommendation-row'
import { useAppUpdate } from './use-app-update'
import { useHomeRecommendations } from './use-home-recommendations'

const TODO_COPY = {
  title: 'کارهای مانده',
  guide: 'پیشنهاد راهنما',
  refund: 'برگرداندن بیعانه',
  more: 'نمایش بیشتر',
  less: 'نمایش کمتر',
  unsettled: (count: number) => `${toPersianDigits(count)} نوبت گذشته و بسته‌نشده`,
}

/** Of the refunds, and of the visits called off, until the user asks for the others. */
const ROWS_SHOWN = 2

interface TaskRowProps extends Pick<ListRowProps, 'title' | 'description'> {
  icon: LucideIcon
  href: string
  /**
   * Runs along with the navigation, for tracking; the link works without it.
   */
  onClick?: () => void
}

/**
 * The one shape behind refunds, cancellations and unsettled visits. The icon is renamed on the way
 * in because JSX takes a lowercase tag for an HTML element.
 */
function TaskRow({ icon: Icon, href, onClick, ...texts }: TaskRowProps) {
  return (
    <ListRow
      asChild
      size="avatar"
      dividerInset="avatar"
      leading={
        <IconCircle>
          <Icon />
        </IconCircle>
      }
      {...texts}
    >
      <Link href={href} onClick={onClick} />
    </ListRow>
  )
}

/**
 * The name sits in a bdi so that a Latin name inside Persian text cannot reorder the dot and the
 * words after it. A missing name and one of spaces alone both fall back to the general word, which
 * is why this is || and not ??.
 */
const whose = (name: string | undefined, more: string) => (
  <>
    <bdi>{name?.trim() || HOME_COPY.customer}</bdi> · {more}
  </>
)

function RefundRow({ orderId, customer, amount }: DepositToRefund) {
  return (
    <TaskRow
      icon={HandCoins}
      href={orderPath(orderId)}
      title={TODO_COPY.refund}
      description={whose(customer?.fullName, formatToman(amount))}
    />
  )
}

/**
 * Expects a visit already mapped to the calendar's shape, not the item as the server sent it; the
 * list below does the mapping.
 */
function CalledOffRow({ visit }: { visit: Appointment }) {
  const { startTime } = visit
  return (
    <TaskRow
      icon={CalendarX}
      href={appointmentPath(visit)}
      title={CANCEL_REASON_LABELS.by_customer}
      description={whose(customerNameOf(visit), `${formatJalaliDay(startTime)} ${formatTime(startTime)}`)}
    />
  )
}

function SettleRow({ count }: { count: number }) {
  // Label, path and icon come from the navigation catalog, so the row follows whatever the tool is
  // called there.
  const { label, href, icon } = getTool('settle')
  return (
    <TaskRow
      icon={icon}
      href={href}
      title={label}
      description={TODO_COPY.unsettled(count)}
      onClick={() => trackHomeEvent('settle_open')}
    />
  )
}

interface HomeTodoListProps {
  workspaceId: string | null
  isManager: boolean
  setupOpen: boolean
}

export function HomeTodoList({ workspaceId, isManager, setupOpen }: HomeTodoListProps) {
  // What is left in actions is busy, open and later. Both groups get the same ones, so while one
  // recommendation is at work the buttons of all the others are held too.
  const { nextStep, guide, ...actions } = useHomeRecommendations(workspaceId, isManager, setupOpen)
  const { count: unsettled } = useSettleCount()
  const [showsAll, setShowsAll] = useState(false)
  // Until the answer is there, both parts are undefined and the lines below make empty lists of
  // them.
  const { depositRefund, calledOff } = useActionRequired(workspaceId).data ?? {}
  // The hook has to stand first. After the && it would be skipped whenever there are no refunds,
  // and React needs the same hooks in the same order on each render. A user who does not manage
  // deposits gets an empty list, which also keeps refunds out of the count for the fold.
  const refunds = (useManagesDeposits() && depositRefund?.items) || []
  const visits = calledOff?.items ?? []
  // An undefined end makes slice return the whole list. With 5 refunds and 1 visit, the folded
  // list shows 2 and 1, the open one 5 and 1.
  const rowsShown = showsAll ? undefined : ROWS_SHOWN
  const update = useAppUpdate()
  const { isOwner, supportSession } = useSurveyViewer()
  const { data: survey } = usePendingOwnerSurvey(workspaceId, isOwner)

  // The button to unfold depends on the longer list, not on the sum: 2 refunds and 2 visits hide
  // nothing and get no button, while 3 and 0 do. The survey row comes last in its group, which its
  // missing divider relies on, and is left out during a support session.
  return (
    <>
      <ListGroup title={TODO_COPY.title} aria-label={TODO_COPY.title}>
        {update && <AppUpdateRow update={update} />}
        {refunds.slice(0, rowsShown).map((refund) => (
          <RefundRow key={refund.id} {...refund} />
        ))}
        {visits.slice(0, rowsShown).map((visit) => (
          <CalledOffRow key={visit.id} visit={mapApiAppointmentToStore(visit)} />
        ))}
        {Math.max(refunds.length, visits.length) > ROWS_SHOWN && (
          <ListRow
            title={showsAll ? TODO_COPY.less : TODO_COPY.more}
            aria-expanded={showsAll}
            onClick={() => setShowsAll(!showsAll)}
          />
        )}
        {unsettled > 0 && <SettleRow count={unsettled} />}
        {nextStep && <RecommendationRow recommendation={nextStep} place="next_step" {...actions} />}
        {survey && workspaceId && !supportSession && <OwnerSurveyRow workspaceId={workspaceId} survey={survey} />}
      </ListGroup>
      <ListGroup title={TODO_COPY.guide} aria-label={TODO_COPY.guide}>
        {guide.map((item) => (
          <RecommendationRow key={item.kind} recommendation={item} place="guide" {...actions} />
        ))}
      </ListGroup>
    </>
  )
}
