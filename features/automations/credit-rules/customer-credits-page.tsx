/*
 * Shows the workspace's credit rules with the figures of the credit report, or an introduction
 * when there is nothing to show yet. Two separate reads feed it, the rules and the report, and
 * both must be known before the introduction may appear. An error of the rules rules it out, since
 * an unread list is not an empty one.
 */
import { useLiveRead } from '@/core/use-changes'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { TOMAN } from '@/kit/format/numbers'
import { StatRow } from '@/kit/stats/stat-row'
import { StatTile } from '@/kit/stats/stat-tile'
import { getTool } from '@/shell/base/navigation/catalog'
import { PageHeader } from '@/shell/base/page-header'
import type { Automation, CreditReport } from '../automation'
import { getAutomationDescription, getAutomationDisplayName } from '../automation-display'
import { CUSTOMER_CREDIT_TEMPLATES_PATH, creditRulePath } from '../automation-paths'
import { automationsApi } from '../automations-api'
import { CREDITS } from '../credit-keys'
import { formatTomanShort } from '../credit-recipes'
import { AddButton } from '../manage/add-button'
import { AutomationRows } from '../manage/automation-rows'
import { CreditIntro } from './credit-intro'
import { CREDIT_RULES_COPY as COPY } from './credit-rules-copy'
import { LimitedAccessAlert } from './limited-access-alert'
import { getCreditRecipeIcon } from './recipe-icon'
import { useCreditRules } from './use-credit-rules'

const TITLE = getTool('customer_credits').label

/**
 * One figure above zero is enough: with nothing active or used but 50,000 toman issued, the
 * workspace has a history and is not new.
 */
const hasActivity = ({ activeToman, usedToman30d, issuedToman30d, ordersWithCredit30d }: CreditReport) =>
  [activeToman, usedToman30d, issuedToman30d, ordersWithCredit30d].some((figure) => figure > 0)

const rowOf = (rule: Automation) => ({
  id: rule.id,
  title: getAutomationDisplayName(rule),
  description: getAutomationDescription(rule),
  icon: getCreditRecipeIcon(rule.display?.key),
  isEnabled: rule.isEnabled,
  href: creditRulePath(rule),
})

export function CustomerCreditsScreen() {
  const { workspaceId, automations: rules, isLoading, error, isRoleLimited, refetch } = useCreditRules()
  // Read under the `CREDITS` sources and apart from the rules, so the figures can arrive before
  // the list or after it.
  const { data: report } = useLiveRead(CREDITS, automationsApi.getCreditReport, workspaceId)
  // Stands after both reads, because hooks may not be skipped from one render to the next.
  if (!workspaceId) return <NoWorkspaceNotice />

  // An empty list counts only after a read that ended without an error.
  const hasNoRules = !isLoading && !error && rules.length === 0
  // Without rules the report decides between the figures and the introduction, which must not flash by.
  const isWaiting = isLoading || (hasNoRules && report === undefined)
  // No rules and a report of zeros give the introduction. No rules but 20,000 toman used, as after
  // the last rule was removed, give the figures and no introduction.
  const isFresh = hasNoRules && !isWaiting && !(report && hasActivity(report))
  // Shown in one place at a time: large in the introduction, or else in the header, and disabled
  // in both for a limited role.
  const addButton = (size?: 'lg') => (
    <AddButton href={CUSTOMER_CREDIT_TEMPLATES_PATH} size={size} disabled={isRoleLimited}>
      {COPY.add}
    </AddButton>
  )

  // The parts below are not exclusive: rules that are at hand stay listed under an error, and the
  // figures above it.
  return (
    <div className="flex flex-col gap-5">
      <PageHeader title={TITLE} {...(!isFresh && { description: COPY.description, actions: addButton() })} />
      {isRoleLimited && <LimitedAccessAlert />}
      {report && !isFresh && (
        <StatRow>
          <StatTile label={COPY.active} value={formatTomanShort(report.activeToman)} note={TOMAN} />
          <StatTile label={COPY.used} value={formatTomanShort(report.usedToman30d)} note={TOMAN} />
        </StatRow>
      )}
      {isWaiting && <ListSkeleton rows={3} />}
      {error && <ErrorState title={COPY.listFailed} body={error} onRetry={refetch} />}
      {isFresh && <CreditIntro action={addButton('lg')} />}
      {rules.length > 0 && <AutomationRows section="customers" rows={rules.map(rowOf)} />}
    </div>
  )
}
