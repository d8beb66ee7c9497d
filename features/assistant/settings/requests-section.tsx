/*
 * Shows how many of the workspace's assistant requests are used, as a meter with explanatory
 * notes. The section reads the credits through useAgentCredits and hands them to the meter, with a
 * placeholder or a failure text when there are none.
 */
import { Progress } from '@/kit/feedback/progress'
import { Skeleton } from '@/kit/feedback/skeleton'
import { SectionHeader } from '@/kit/lists/section-header'
import {
  type AgentCredits,
  creditsBreakdownLabel,
  creditsRefillNote,
  creditsUsedRatio,
  setupFreeTurnsNote,
} from '../model/credits'
import { useAgentCredits } from '../use-agent-credits'
import { SETTINGS_PAGE_COPY } from './settings-copy'

function RequestsMeter({ credits }: { credits: AgentCredits }) {
  const { entitlement, grantBalance } = credits
  // A balance above the entitlement must not count as negative use: 100 with 130 left gives 0, and
  // 100 with 40 left gives 60. A balance of -5 gives 105, which the text shows in full while the
  // meter's aria value stops at 100.
  const used = Math.max(0, entitlement - grantBalance)
  // The notes that do not apply may be empty; they are filtered out before joining, so no stray
  // spaces remain.
  const notes = [setupFreeTurnsNote(credits), creditsRefillNote(credits), SETTINGS_PAGE_COPY.whatCounts]

  return (
    <div className="flex flex-col gap-2 rounded-card bg-surface p-5 shadow-card">
      <p className="text-headline">{creditsBreakdownLabel(credits)}</p>
      <div className="flex items-center gap-3">
        <Progress
          role="meter"
          aria-label={SETTINGS_PAGE_COPY.meter}
          aria-valuenow={Math.min(used, entitlement)}
          max={entitlement}
          value={Math.round(100 * creditsUsedRatio(credits))}
          className="h-2 flex-1"
        />
        <span className="shrink-0 text-caption text-ink-2">{SETTINGS_PAGE_COPY.used(used, entitlement)}</span>
      </div>
      <p className="text-body-sm text-ink-2">{notes.filter(Boolean).join(' ')}</p>
    </div>
  )
}

export function RequestsSection({ workspaceId }: { workspaceId: string }) {
  // Credits in hand win over isLoading, so a reload keeps the meter on screen. The failure text
  // needs both no credits and no load under way.
  const { credits, isLoading } = useAgentCredits(workspaceId)

  return (
    <section className="flex flex-col gap-2">
      <SectionHeader title={SETTINGS_PAGE_COPY.requests} />
      {credits && <RequestsMeter credits={credits} />}
      {!credits && isLoading && <Skeleton className="h-32 rounded-card" />}
      {!credits && !isLoading && <p className="text-body-sm text-ink-2">{SETTINGS_PAGE_COPY.requestsFailed}</p>}
    </section>
  )
}
