/*
 * Lays out one reply of the assistant from top to bottom: tool activity, the text bubble, then
 * notices, cards, plans, buttons, choices and an error. The turn supplies the content, while
 * `ReplyView` carries what the thread has decided about it, such as whether it can be retried or
 * which button the dock already shows. Presses go back through `TurnActions`, and nothing is
 * stored here.
 */
import { CircleAlertIcon, RotateCwIcon } from 'lucide-react'
import type { ReactNode } from 'react'
import { Button } from '@/kit/actions/button'
import type { ChatTurn, TurnPlanEntry } from '../../model/chat-turn'
import type { CtaButton, CtaPart } from '../../model/cta-part'
import type { AgentFeedback, TapbackEmoji } from '../../model/feedback'
import type { ChoicesPart } from '../../model/message-parts'
import { AssistantBubble } from '../bubbles/assistant-bubble'
import { ChoiceChips } from '../cards/choice-chips'
import { CopyBlocks } from '../cards/copy-blocks'
import { CtaButtons } from '../cards/cta-buttons'
import { PagePreviewCard } from '../cards/page-preview-card'
import { SetupCheckCard } from '../cards/setup-check-card'
import { SupportTicketCard } from '../cards/support-ticket-card'
import { THREAD_COPY } from '../thread-copy'
import { NoticeLine, QueuedReplyLine } from './thread-lines'
import { ToolActivityLine } from './tool-activity-line'

/** The button of a call to action that the dock shows already. */
export interface DockedCta {
  ctaId: string
  button: Pick<CtaButton, 'href' | 'labelFa'>
}

/**
 * `TurnRow` compares this object by identity, so it must stay the same between renders, or each
 * row is drawn again with every piece of an answer.
 */
export type TurnActions = {
  tapback(turn: ChatTurn, emoji: TapbackEmoji): void
  choose(text: string): void
  retry(): void
}

/** What the thread has decided for one reply. */
export interface ReplyView {
  actionsEnabled: boolean
  reactable: boolean
  feedback: AgentFeedback | null
  canRetry: boolean
  toolLabel?: string | null
  /**
   * Also compared by identity in `TurnRow`: a new function on each render would redraw the row.
   * Without it, no plans are drawn.
   */
  renderPlan?: (entry: TurnPlanEntry, turn: ChatTurn) => ReactNode
  dockedCta?: DockedCta | null
  /**
   * These must be the very objects held in `turn.choices`, because each one's React key is its
   * index there. A copy would be looked up as -1, and two copies would share that key.
   */
  choices?: ChoicesPart[]
  choicesDisabled?: boolean
}

/**
 * Takes out the button that the dock shows, matching both address and label, so another button
 * with the same address stays. With A and B here and A docked, B is left.
 */
function withoutDocked(cta: CtaPart, docked: DockedCta | null | undefined): CtaPart {
  if (cta.id !== docked?.ctaId) return cta
  const { href, labelFa } = docked.button
  return { ...cta, buttons: cta.buttons.filter((button) => button.href !== href || button.labelFa !== labelFa) }
}

interface AssistantTurnProps {
  turn: ChatTurn
  endsRun: boolean
  view: ReplyView
  actions: TurnActions
}

export function AssistantTurn({ turn, endsRun, view, actions }: AssistantTurnProps) {
  const { content, pending, queued, notices, plans, setupCheck, pagePreviews, copyBlocks, supportTickets, error } = turn
  const { renderPlan } = view
  // A call to action whose only button went to the dock ends up with none, and is dropped here so
  // that it leaves no empty block.
  const ctas = turn.ctas?.map((cta) => withoutDocked(cta, view.dockedCta)).filter(({ buttons }) => buttons.length > 0)
  // A notice beside a plan speaks of that plan, which is not drawn while actions are off.
  const showsNotices = view.actionsEnabled || !plans?.length

  // With no text yet, a pending reply shows the bubble as typing, unless it is queued: then the
  // queued line stands in its place. Once there is text, the bubble shows in either case.
  return (
    <>
      <ToolActivityLine turn={turn} label={view.toolLabel} />
      {(content || (pending && !queued)) && (
        <AssistantBubble
          turn={turn}
          tail={endsRun}
          typing={!content}
          reactable={view.reactable}
          feedback={view.feedback}
          onPick={(emoji) => actions.tapback(turn, emoji)}
        />
      )}
      {queued && <QueuedReplyLine />}
      {showsNotices && notices?.map((notice, index) => <NoticeLine key={index} notice={notice} />)}
      {setupCheck && <SetupCheckCard check={setupCheck} />}
      {pagePreviews?.map((preview) => (
        <PagePreviewCard key={preview.id} preview={preview} />
      ))}
      {copyBlocks && <CopyBlocks blocks={copyBlocks} />}
      {supportTickets?.map((part) => (
        <SupportTicketCard key={`${part.id}:${part.ticketId}`} part={part} />
      ))}
      {renderPlan &&
        plans?.map((entry) => (
          <div key={entry.planId} className="w-full empty:hidden">
            {renderPlan(entry, turn)}
          </div>
        ))}
      {ctas?.map((cta) => (
        <CtaButtons key={cta.id} cta={cta} />
      ))}
      {view.choices?.map((choices) => (
        <ChoiceChips
          key={turn.choices?.indexOf(choices)}
          choices={choices}
          disabled={view.choicesDisabled}
          onChoose={actions.choose}
        />
      ))}
      {error && <TurnError error={error} onRetry={view.canRetry ? actions.retry : undefined} />}
    </>
  )
}

/**
 * The alert role has the error read out as soon as it appears. The resend button is there only
 * when the view allows a retry.
 */
function TurnError({ error, onRetry }: { error: string; onRetry?: () => void }) {
  return (
    <div role="alert" className="flex max-w-[90%] flex-col items-end gap-2">
      <p className="flex gap-2 rounded-xl bg-danger-soft px-3.5 py-2 text-body-sm text-danger">
        <CircleAlertIcon aria-hidden className="mt-1 size-4" />
        {error}
      </p>
      {onRetry && (
        <Button type="button" variant="outline" size="sm" onClick={() => onRetry()}>
          <RotateCwIcon aria-hidden data-icon="inline-start" />
          {THREAD_COPY.resend}
        </Button>
      )}
    </div>
  )
}
