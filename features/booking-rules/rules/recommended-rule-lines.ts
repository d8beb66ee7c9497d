/*
 * Compares the recommended rules with the current ones and turns the differences worth telling
 * into sentences, in a fixed order. Differences that only loosen or switch off a limit are mostly
 * left out, so the result can be empty although the rules differ.
 */
import type { BookingRules, BookingRulesView } from '../booking-rules'
import { PROPOSAL_COPY } from '../booking-rules-copy'
import { cancelDeadlineLabel, durationLabel, horizonLabel } from '../rule-vocabulary'

function selfServiceVerb({ selfCancelEnabled, selfRescheduleEnabled }: BookingRules) {
  // Called only when the recommendation has at least one of the two enabled, so without cancelling
  // it must be rescheduling.
  if (!selfCancelEnabled) return PROPOSAL_COPY.reschedule
  return selfRescheduleEnabled ? PROPOSAL_COPY.cancelOrReschedule : PROPOSAL_COPY.cancel
}

/** What taking the recommended rules would bring, one sentence each. */
export function recommendedRuleLines({
  rules,
  recommended,
  approval,
}: Pick<BookingRulesView, 'rules' | 'recommended' | 'approval'>): string[] {
  const differs = (key: keyof BookingRules) => recommended[key] !== rules[key]
  const turnsOn = (key: 'selfCancelEnabled' | 'selfRescheduleEnabled') => recommended[key] && !rules[key]
  const { minNoticeMinutes, horizonDays, approvalTimeoutMinutes, maxOpenPerCustomer } = recommended

  const lines: string[] = []
  if (differs('minNoticeMinutes') && minNoticeMinutes > 0)
    lines.push(PROPOSAL_COPY.notice(durationLabel(minNoticeMinutes)))
  if (differs('horizonDays')) lines.push(PROPOSAL_COPY.horizon(horizonLabel(horizonDays)))
  // No sentence for a null timeout, nor under 'always_auto', where no booking waits for approval.
  if (differs('approvalTimeoutMinutes') && approvalTimeoutMinutes !== null && approval !== 'always_auto') {
    lines.push(PROPOSAL_COPY.timeout(durationLabel(approvalTimeoutMinutes)))
  }
  if (differs('maxOpenPerCustomer') && maxOpenPerCustomer !== null)
    lines.push(PROPOSAL_COPY.maxOpen(maxOpenPerCustomer))
  // A new deadline alone adds no line; one of the two switches has to go from off to on.
  if (turnsOn('selfCancelEnabled') || turnsOn('selfRescheduleEnabled')) {
    const until = cancelDeadlineLabel(recommended.freeCancelUntilHours)
    // The verb covers all that is allowed afterwards: if cancelling was on already and
    // rescheduling is added, the sentence names both.
    lines.push(PROPOSAL_COPY.selfService(until, selfServiceVerb(recommended)))
  }
  return lines
}
