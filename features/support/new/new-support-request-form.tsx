/*
 * Files a new support request, starting from a draft left in the prefill store or from nothing.
 * The draft lives in `useTicketMessage`, while `useFormPage` supplies the busy state, the failure
 * text and the saving. `submit` checks the draft, gathers the context and sends both. It then
 * tidies up and returns the ticket's id, with which the router opens the ticket.
 */
import { type SubmitEvent, useEffect, useState } from 'react'
import { useIntent } from '@/core/api/intent'
import { useRouter } from '@/core/router'
import { trackEvent } from '@/core/telemetry/session-recording'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { clearCrashLog } from '@/device/crash-log'
import { Button } from '@/kit/actions/button'
import { Alert } from '@/kit/feedback/alert'
import { LabelledField } from '@/kit/forms/labelled-field'
import { Textarea } from '@/kit/forms/textarea'
import { goBackOr } from '@/shell/base/route-history'
import { useFormPage } from '@/shell/base/use-form-page'
import { TicketImagePicker } from '../message/ticket-image-picker'
import { useTicketMessage } from '../message/use-ticket-message'
import { SUPPORT_COPY } from '../support-copy'
import { sendFailureText } from '../support-errors'
import { SUPPORT_BODY_MAX, supportImagesFit } from '../support-limits'
import { type NewTicketQuery, SUPPORT_HREF, supportTicketHref } from '../support-paths'
import { useSupportPrefillStore } from '../support-prefill-store'
import { isAmong } from '../support-ticket'
import { supportTicketsApi } from '../support-tickets-api'
import { keepChangedTicket } from '../support-tickets-keys'
import { newTicketContext } from './ticket-context'

const FORM_COPY = { bodyLabel: 'توضیح', imagesTooLarge: 'حجم عکس‌ها زیاد است. یکی را بردارید.' }

/** Read while drawing and cleared afterwards, because React may draw twice before it shows anything. */
function usePrefill() {
  // `getState` runs as the initial value, so this snapshot outlives the emptying of the store. A
  // second run of the effect does no harm, as its result is not used.
  const [prefill] = useState(useSupportPrefillStore.getState)
  useEffect(() => void useSupportPrefillStore.getState().takePrefill(), [])
  return prefill
}

export function NewSupportRequestForm({ query }: { query: NewTicketQuery }) {
  const router = useRouter()
  const workspaceId = useWorkspaceId()
  const prefill = usePrefill()
  const message = useTicketMessage(prefill.body ?? '', prefill.images)
  const intent = useIntent()

  // A prefilled draft counts as unsaved from the start, because only its content is looked at and
  // not whether the user typed it.
  const { busy, failure, setFailure, save, sheet } = useFormPage<string>({
    isDirty: !message.isEmpty,
    exit: () => goBackOr(router, SUPPORT_HREF),
    // Replaces the form in the history, so going back from the ticket does not lead to a form
    // already sent.
    onSaved: (ticketId) => router.replace(supportTicketHref(ticketId)),
    failureText: (error) => sendFailureText(error, SUPPORT_COPY.submitFailed),
  })

  function submit(event: SubmitEvent) {
    // Comes before the early returns, or the browser would submit the form itself and reload the
    // page.
    event.preventDefault()
    if (!workspaceId || busy) return
    if (message.isTooShort) return setFailure(SUPPORT_COPY.bodyTooShort)
    // The images are judged as a set, since several that are fine alone can be too much for one
    // request.
    if (!supportImagesFit(message.images.dataUrls())) return setFailure(FORM_COPY.imagesTooLarge)
    void save(async () => {
      // Gathered anew on each attempt, with the draft's route passed along beside the query.
      const context = await newTicketContext(query, prefill.route)
      const asked = message.toBody()
      // `asked` holds only what the user wrote. Source and context join it in `create` alone, so a
      // later reply does not carry them.
      const ticket = await intent.send(
        asked,
        (key) => supportTicketsApi.create(workspaceId, { ...asked, source: query.source, context }, key),
        // What was corrected after a lost answer is the next message of the request that was filed.
        {
          // Looks at the filed ticket first. If the message is already among its messages, the
          // ticket is returned unchanged, and replying anyway would post the same text twice.
          async update({ id }) {
            const filed = await supportTicketsApi.get(workspaceId, id)
            return isAmong(filed.messages, asked) ? filed : supportTicketsApi.reply(workspaceId, id, asked)
          },
        },
      )
      // The log goes only after the ticket was sent with it. A failed attempt throws earlier and
      // keeps the log for the next one.
      if (context.appLog) void clearCrashLog()
      trackEvent('support_ticket_created')
      // Done before the id is returned, and so before the ticket's page opens.
      keepChangedTicket(workspaceId, ticket)
      return ticket.id
    })
  }

  // `noValidate` turns off the browser's own messages, so problems show in the alert through
  // `failure`.
  return (
    <>
      <form noValidate onSubmit={submit} className="flex flex-col gap-5">
        {query.source === 'error_page' && <Alert role="note">{SUPPORT_COPY.errorPageNote}</Alert>}
        <LabelledField label={FORM_COPY.bodyLabel}>
          {(link) => (
            <Textarea
              {...link}
              autoFocus
              rows={7}
              maxLength={SUPPORT_BODY_MAX}
              value={message.text}
              disabled={busy}
              onChange={(event) => message.setText(event.target.value)}
              className="min-h-40"
            />
          )}
        </LabelledField>
        <TicketImagePicker state={message.images} disabled={busy} />
        {failure && <Alert variant="destructive">{failure}</Alert>}
        <Button type="submit" busy={busy} disabled={!workspaceId || !message.isReady} className="sm:self-start">
          {busy ? SUPPORT_COPY.submitting : SUPPORT_COPY.submit}
        </Button>
      </form>
      {sheet}
    </>
  )
}
