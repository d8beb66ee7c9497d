/*
 * Shows who waits for a free time in the current workspace, as rows under day headings. Three
 * reads run for one workspace id, but only the waitlist's own status chooses between placeholder
 * rows, an alert with a retry, and the list. The other two just add to the loaded view: the public
 * page gives the empty state its link, and the automations give the row about the joining SMS.
 * Nothing is changed from here; the rows only lead elsewhere.
 */
import { UserRoundClock } from 'lucide-react'
import { getErrorMessage } from '@/core/errors/error-message'
import { Link } from '@/core/router'
import { ON_OFF_LABELS } from '@/core/shared-copy'
import { useLiveRead } from '@/core/use-changes'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { type Automation, WAITLIST_JOINED_TEMPLATE } from '@/features/automations/automation'
import { AUTOMATIONS_PATH } from '@/features/automations/automation-paths'
import { useWorkspaceAutomationsQuietly } from '@/features/automations/use-workspace-automations-quietly'
import { customerPath } from '@/features/customers/customer'
import { publicPageUrl } from '@/features/public-page/public-page-url'
import { useWorkspaceOnline } from '@/features/public-page/use-workspace-online'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { InlineRetryAlert } from '@/kit/feedback/inline-retry-alert'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { StatusDot } from '@/kit/marks/status-dot'
import { PageHeader } from '@/shell/base/page-header'
import type { WaitlistEntry } from '../booking-rules'
import { bookingRulesApi } from '../booking-rules-api'
import { WAITLIST_COPY, WAITLIST_STATUS_LABELS } from '../booking-rules-copy'
import { PlaceholderRows } from '../placeholder-rows'
import { minuteRangeLabel } from '../rule-vocabulary'
import { dayTitle, groupByDay } from './day-groups'

/**
 * Takes the place of the public page's address when there is none to open.
 */
const PAGE_BUILDER_PATH = '/settings/workspace-online'

/**
 * A group is keyed by its first entry's id and not by its day, because groupByDay can return a day
 * twice: 19, 19, 20, 19 makes three groups, two with the same title. The header's description
 * looks at the entries alone, whatever the status, and stays away from an empty list.
 */
export function WaitlistPage() {
  const workspaceId = useWorkspaceId()
  const { status, data: entries, error, reload } = useLiveRead([], bookingRulesApi.waitlist, workspaceId)
  const { data: publicPage } = useWorkspaceOnline(workspaceId)
  const { data: automations } = useWorkspaceAutomationsQuietly(workspaceId)
  // Undefined while the automations are not there and also when none has this template. Either way
  // the SMS row is left out, and the waitlist is shown without it.
  const joinedSms = automations?.find(({ automationTemplate }) => automationTemplate?.name === WAITLIST_JOINED_TEMPLATE)

  return (
    <div className="flex flex-col gap-6">
      <PageHeader title={WAITLIST_COPY.title} description={entries?.length ? WAITLIST_COPY.description : undefined} />
      {status === 'loading' && <PlaceholderRows rows={3} />}
      {status === 'failed' && (
        <InlineRetryAlert message={getErrorMessage(error, WAITLIST_COPY.loadFailed)} onRetry={reload} />
      )}
      {status === 'loaded' && entries && (
        <>
          {entries.length === 0 && <NobodyWaits pageUrl={publicPageUrl(publicPage)} />}
          {groupByDay(entries).map((group) => (
            <ListGroup key={group.entries[0].id} title={dayTitle(group.day)}>
              {group.entries.map((entry) => (
                <EntryRow key={entry.id} entry={entry} />
              ))}
            </ListGroup>
          ))}
          {joinedSms && <JoinedSms automation={joinedSms} />}
        </>
      )}
    </div>
  )
}

/**
 * The row is a link only for a customer with an id; `asChild` and the child hang on the same
 * condition and have to change together. The `bdi` keeps a Latin name from reordering the text
 * around it. A status without a label of its own is shown as waiting.
 */
function EntryRow({ entry: { customer, fromMinute, toMinute, status } }: { entry: WaitlistEntry }) {
  return (
    <ListRow
      asChild={Boolean(customer?.id)}
      title={<bdi>{customer?.name || WAITLIST_COPY.unnamed}</bdi>}
      description={<span className="nums-tabular">{minuteRangeLabel(fromMinute, toMinute)}</span>}
      trailing={<StatusDot {...(WAITLIST_STATUS_LABELS[status] ?? WAITLIST_STATUS_LABELS.waiting)} />}
    >
      {customer?.id && <Link href={customerPath(customer.id)} />}
    </ListRow>
  )
}

/**
 * The button reads the same in both cases, but a known address opens in a new tab, while null
 * leads to the page's settings within the app.
 */
function NobodyWaits({ pageUrl }: { pageUrl: string | null }) {
  return (
    <AppEmptyState
      icon={UserRoundClock}
      title={WAITLIST_COPY.emptyTitle}
      description={WAITLIST_COPY.emptyDescription}
      action={
        <Button asChild variant="tonal">
          {pageUrl ? (
            <a href={pageUrl} target="_blank" rel="noopener noreferrer">
              {WAITLIST_COPY.seePublicPage}
            </a>
          ) : (
            <Link href={PAGE_BUILDER_PATH}>{WAITLIST_COPY.seePublicPage}</Link>
          )}
        </Button>
      }
    />
  )
}

/**
 * Stands after the groups, so an empty waitlist has it too.
 */
function JoinedSms({ automation }: { automation: Automation }) {
  return (
    <ListGroup title={WAITLIST_COPY.messages}>
      <ListRow
        asChild
        title={WAITLIST_COPY.joined}
        description={WAITLIST_COPY.joinedWhen}
        trailing={automation.isEnabled ? ON_OFF_LABELS.on : ON_OFF_LABELS.off}
      >
        <Link href={AUTOMATIONS_PATH} />
      </ListRow>
    </ListGroup>
  )
}
