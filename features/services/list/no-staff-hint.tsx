/*
 * Shows a card that counts the services without staff and offers to choose staff for the first of
 * them. The card stays away when there is no such service or the hint is dismissed.
 */
import { Button } from '@/kit/actions/button'
import { InsightCard } from '@/kit/stats/insight-card'
import { useDismissedHint } from '@/kit/stats/use-dismissed-hint'
import type { Service } from '../service'
import { NO_STAFF_HINT_COPY, SERVICES_COPY } from '../services-copy'

/** Once put off, it stays away until more services than then are without anybody. */
export function NoStaffHint({ services, onConnect }: { services: Service[]; onConnect: (service: Service) => void }) {
  // A missing staff list counts the same as an empty one.
  const unstaffed = services.filter((service) => !service.staffServices?.length)
  const { dismissed, dismiss } = useDismissedHint('services-no-staff', unstaffed.length)
  // Undefined when nothing is unstaffed, which ends the render below; the hook above has to run
  // before that.
  const [first] = unstaffed
  if (!first || dismissed) return null

  return (
    <InsightCard
      title={NO_STAFF_HINT_COPY.title(unstaffed.length)}
      description={NO_STAFF_HINT_COPY.body}
      action={
        <>
          <Button variant="neutral" size="sm" onClick={() => onConnect(first)}>
            {SERVICES_COPY.chooseStaff}
          </Button>
          <Button variant="ghost" size="sm" onClick={dismiss}>
            {NO_STAFF_HINT_COPY.later}
          </Button>
        </>
      }
    />
  )
}
