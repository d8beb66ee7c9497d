/*
 * Asks whether the help was good and sends the answer as soon as a button is pressed. The ticket
 * that comes back goes to the parent through onUpdated, and once the ticket passed in carries a
 * rating, the question gives way to a thank-you. The component keeps no rating of its own, so the
 * thanks depend on the parent passing the changed ticket down again.
 */
import { ThumbsDown, ThumbsUp } from 'lucide-react'
import { useId, useState } from 'react'
import { Button } from '@/kit/actions/button'
import { FieldError } from '@/kit/forms/field'
import { useSave } from '@/shell/base/use-save'
import { SUPPORT_COPY } from '../support-copy'
import { supportErrorMessage } from '../support-errors'
import type { SupportTicket, TicketRatingValue } from '../support-ticket'
import { supportTicketsApi } from '../support-tickets-api'

const ANSWERS = [
  { value: 'up', label: SUPPORT_COPY.rateUp, Icon: ThumbsUp },
  { value: 'down', label: SUPPORT_COPY.rateDown, Icon: ThumbsDown },
] as const

interface TicketRatingProps {
  workspaceId: string
  ticket: SupportTicket
  onUpdated: (ticket: SupportTicket) => void
}

export function TicketRating({ workspaceId, ticket, onUpdated }: TicketRatingProps) {
  const questionId = useId()
  // Remembers which answer is on its way. After a press on 'up', both buttons are disabled but
  // just that one shows as busy.
  const [pressed, setPressed] = useState<TicketRatingValue | null>(null)
  const { busy, failure, save } = useSave({
    failureText: (error) => supportErrorMessage(error) ?? SUPPORT_COPY.rateFailed,
  })

  // If the request fails, onUpdated is not reached, the ticket stays unrated and the buttons
  // remain for another try, with the failure text below them.
  const rate = (value: TicketRatingValue) =>
    save(async () => {
      setPressed(value)
      onUpdated(await supportTicketsApi.rate(workspaceId, ticket.id, value))
    })

  // Stands after the hooks, because React needs them called in the same order on each render,
  // rated or not.
  if (ticket.rating) {
    return (
      <p role="status" className="text-center text-body-sm text-ink-2">
        {SUPPORT_COPY.rateThanks}
      </p>
    )
  }

  return (
    <section aria-labelledby={questionId} className="flex flex-col gap-3 rounded-card bg-surface p-5 shadow-card">
      <p id={questionId} className="text-center font-semibold text-body">
        {SUPPORT_COPY.rateQuestion}
      </p>
      <div className="flex justify-center gap-3">
        {ANSWERS.map(({ value, label, Icon }) => (
          <Button
            key={value}
            type="button"
            variant="neutral"
            disabled={busy}
            busy={busy && pressed === value}
            onClick={() => rate(value)}
            className="min-w-28"
          >
            <Icon data-icon="inline-start" />
            {label}
          </Button>
        ))}
      </div>
      <FieldError className="justify-center">{failure}</FieldError>
    </section>
  )
}
