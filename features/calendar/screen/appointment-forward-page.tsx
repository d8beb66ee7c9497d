/*
 * Takes the route's segments apart and either redirects to the visit's place in the calendar or
 * shows a not-found page with a way back.
 */
import { Link, Redirect, useRouteParams, useRouter } from '@/core/router'
import { appointmentPath } from '@/features/orders/order-paths'
import { Button } from '@/kit/actions/button'
import { Alert } from '@/kit/feedback/alert'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Spinner } from '@/kit/feedback/spinner'
import { FlowPage } from '@/shell/base/flow-page'
import { FORWARD_COPY } from './screen-copy'

/** An appointment has no page of its own: "/appointments/{id}/edit" opens it in the calendar. */
export function AppointmentForwardPage() {
  const router = useRouter()
  // The slug may be missing, one text or a list, and `flat` makes a list of each: `['42', 'edit']`
  // gives the id `42` and the rest `['edit']`.
  const [id = '', ...rest] = [useRouteParams().slug ?? []].flat()

  // A blank id or a further segment after `edit` ends at the not-found page.
  if (id.trim() && rest.join('/') === 'edit') {
    return (
      <div className="grid h-100 place-items-center">
        <Spinner size="xl" aria-label={FEEDBACK_COPY.loading} />
        <Redirect to={appointmentPath({ id })} />
      </div>
    )
  }
  return (
    <FlowPage title={FORWARD_COPY.notFoundTitle} onBack={router.back}>
      <Alert variant="destructive">{FORWARD_COPY.notFound}</Alert>
      <Button asChild>
        <Link href="/calendar">{FORWARD_COPY.toCalendar}</Link>
      </Button>
    </FlowPage>
  )
}
