/*
 * Proposes the recommended rules as a card with one sentence for each gain. Accepting saves, under
 * the key 'recommended', the patch that changedSince builds from the current and the recommended
 * rules; the other button dismisses the card.
 */
import { Lightbulb } from 'lucide-react'
import { changedSince } from '@/core/changed-fields'
import { Button } from '@/kit/actions/button'
import { NextStepCard } from '@/kit/containers/next-step-card'
import { useDismissedHint } from '@/kit/stats/use-dismissed-hint'
import type { BookingRulesView } from '../booking-rules'
import { PROPOSAL_COPY } from '../booking-rules-copy'
import { recommendedRuleLines } from './recommended-rule-lines'
import type { RulesEditor } from './use-rules-editor'

export function ProposalCard({ view, editor }: { view: BookingRulesView; editor: RulesEditor }) {
  const { dismissed, dismiss } = useDismissedHint('booking-rules-proposal')
  const lines = recommendedRuleLines(view)
  // A recommendation can differ and still give no sentence, for instance when its only change is a
  // minNoticeMinutes of 0. The card then stays away, as it would have nothing to list.
  if (dismissed || lines.length === 0) return null

  // Any running save disables both buttons, but only the one started from this card marks the
  // accept button as busy.
  const accepting = editor.busyKey === 'recommended'
  return (
    <NextStepCard
      section="calendar"
      icon={<Lightbulb />}
      eyebrow={PROPOSAL_COPY.eyebrow}
      title={PROPOSAL_COPY.title}
      description={
        <ul className="mt-1 flex list-disc flex-col gap-0.5 ps-4">
          {lines.map((line) => (
            <li key={line}>{line}</li>
          ))}
        </ul>
      }
      actions={
        <>
          <Button
            type="button"
            variant="section"
            disabled={editor.saving}
            busy={accepting}
            onClick={() => editor.saveRule('recommended', changedSince(view.rules)(view.recommended))}
          >
            {PROPOSAL_COPY.accept}
          </Button>
          <Button type="button" variant="text" disabled={editor.saving} onClick={dismiss}>
            {PROPOSAL_COPY.later}
          </Button>
        </>
      }
    />
  )
}
