/*
 * Takes a reply with its pictures and posts it to an open ticket without storing it twice when an
 * answer gets lost. The draft belongs to the parent, so it outlives this form. A successful send
 * clears the draft and passes the changed ticket up; a refusal because the ticket is closed and a
 * network failure each have their own callback, since the parent must react to them.
 */
import { SendHorizontal } from 'lucide-react'
import { type SubmitEvent, useId, useRef } from 'react'
import { isNetworkError } from '@/core/errors/app-error'
import { orAsStored } from '@/core/lost-answers'
import { Button } from '@/kit/actions/button'
import { FieldError, FieldLabel } from '@/kit/forms/field'
import { useSave } from '@/shell/base/use-save'
import { TicketImagePicker } from '../message/ticket-image-picker'
import type { TicketMessageDraft } from '../message/use-ticket-message'
import { SUPPORT_COPY } from '../support-copy'
import { sendFailureText, supportErrorCode } from '../support-errors'
import { SUPPORT_BODY_MAX, supportImagesFit } from '../support-limits'
import { isAmong, type SupportTicket } from '../support-ticket'
import { supportTicketsApi } from '../support-tickets-api'

const REPLY_COPY = { imagesTooLarge: 'عکس‌ها برای یک پیام زیادند؛ یکی را بردارید.' }

interface TicketReplyFormProps {
  workspaceId: string
  ticket: SupportTicket
  message: TicketMessageDraft
  onUpdated: (ticket: SupportTicket) => void
  onClosed: () => void
  /** No answer came, so the reply may have arrived all the same. */
  onUnanswered: () => void
}

export function TicketReplyForm(props: TicketReplyFormProps) {
  const { workspaceId, ticket, message, onUpdated, onClosed, onUnanswered } = props
  const fieldId = useId()
  /** How many messages there were before the first try: a later one may be this very reply. */
  const earlierCount = useRef<number>(null)
  // A refusal with TICKET_CLOSED is reported as explained, since onClosed has the parent replace
  // this form with a notice. Other errors keep the form and the draft in place.
  const { busy, failure, setFailure, isUnsure, save } = useSave({
    failureText: (error) => sendFailureText(error, SUPPORT_COPY.replyFailed),
    explain(error) {
      const isClosed = supportErrorCode(error) === 'TICKET_CLOSED'
      if (isClosed) onClosed()
      return isClosed
    },
    onFailure(error) {
      if (isNetworkError(error)) onUnanswered()
    },
  })

  // The size of the pictures is checked before saving starts, so a set that is too large costs no
  // request and the draft stays as it is.
  function send(event: SubmitEvent) {
    event.preventDefault()
    if (!message.isReady) return
    if (!supportImagesFit(message.images.dataUrls())) return setFailure(REPLY_COPY.imagesTooLarge)
    void save(async () => {
      const body = message.toBody()
      // Set on the first try and kept for the retries. Say the thread had 4 messages, the reply
      // was stored as the fifth and its answer was lost; a re-read then brings ticket.messages to
      // 5. Slicing from 4 still finds the reply, while slicing from 5 would miss it and send it
      // again.
      earlierCount.current ??= ticket.messages.length
      const since = earlierCount.current
      // Gives the freshly read ticket if this reply is among the messages since the first try,
      // otherwise false.
      async function findSent() {
        const now = await supportTicketsApi.get(workspaceId, ticket.id)
        return isAmong(now.messages.slice(since), body) && now
      }
      // After an unsure try the server is asked first, and the reply is posted again just when it
      // is not found there.
      const changed =
        (isUnsure && (await findSent())) ||
        (await orAsStored(supportTicketsApi.reply(workspaceId, ticket.id, body), findSent))
      // Reached on success alone, so a failed try keeps both its count and the draft. The reset
      // lets the next reply count from the longer thread.
      earlierCount.current = null
      message.clear()
      onUpdated(changed)
    })
  }

  return (
    <form
      noValidate
      onSubmit={send}
      className="has-[textarea:focus-visible]:field-focus flex flex-col gap-2 rounded-card border border-line-field bg-surface p-4"
    >
      <FieldLabel htmlFor={fieldId}>{SUPPORT_COPY.replyLabel}</FieldLabel>
      <textarea
        id={fieldId}
        rows={3}
        maxLength={SUPPORT_BODY_MAX}
        value={message.text}
        disabled={busy}
        onChange={(event) => message.setText(event.target.value)}
        className="field-sizing-content min-h-20 resize-none text-base outline-none disabled:opacity-50"
      />
      <div className="flex items-end justify-between gap-3">
        <TicketImagePicker compact state={message.images} disabled={busy} />
        <Button type="submit" busy={busy} disabled={!message.isReady}>
          <SendHorizontal data-icon="inline-start" className="rtl:-scale-x-100" />
          {SUPPORT_COPY.replySend}
        </Button>
      </div>
      <FieldError>{failure}</FieldError>
    </form>
  )
}
