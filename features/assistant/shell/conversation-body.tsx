/*
 * Joins one conversation to its thread and to the dock that holds the composer. What the last
 * reply asks of the owner is looked up once in the turns; the dock gets the parts and the thread
 * only hears whether the dock is open, so the two agree. Picked chips, dock answers and typed
 * messages end in the same send, unless a chip is merely offered to the draft.
 */
import { useState } from 'react'
import { useRouter } from '@/core/router'
import { useSupportPrefillStore } from '@/features/support/support-prefill-store'
import { useMinBreakpoint } from '@/kit/foundation/breakpoints'
import { requestLeave } from '@/shell/base/leave-guards'
import { ChatComposer } from '../chat-composer'
import { ChatThread } from '../chat-thread'
import { ReplyDock } from '../docks/reply-dock'
import { LOCATION_SENT_TEXT } from '../model/location-request'
import { selectDeviceSetupDock, selectLocationDock, selectPhotoDock } from '../model/open-part'
import { isAwaitingOwner } from '../model/plan-rules'
import { CreditsLimitNotice } from '../thread/credits-limit-notice'
import { useCanManageAgent } from '../use-can-manage-agent'
import { pendingQuestionPart, readyCtaOf } from './dock-parts'
import { SHELL_COPY } from './shell-copy'
import type { AgentShellProps } from './shell-props'
import type { AgentConversation } from './use-conversation'
import { usePlanDrawing } from './use-plan-drawing'

/** The thread, and under it the dock with the composer. */
export function ConversationBody({ conversation, shell }: { conversation: AgentConversation; shell: AgentShellProps }) {
  const { chat, isBusy, status, actionsEnabled, draft, send, plans, feedback, limitNotice } = conversation
  const { variant, sessionId, context, page, onClose, onReadyCta } = shell
  const { turns } = chat
  const router = useRouter()
  const isWide = useMinBreakpoint('expanded')
  const canManage = useCanManageAgent()
  const { renderPlan, renderPlanCard } = usePlanDrawing(conversation)
  // An id instead of a flag ties the skip to one part, so a newer question with another id does
  // not count as skipped.
  const [skippedPartId, setSkippedPartId] = useState<string | null>(null)
  const [skippedLocationId, setSkippedLocationId] = useState<string | null>(null)

  // Spread into ReplyDock below, so these keys have to be the names of its props. The ready button
  // is looked for in the onboarding only.
  const asked = {
    questionPart: pendingQuestionPart(turns),
    locationPart: selectLocationDock(turns),
    deviceSetupPart: selectDeviceSetupDock(turns),
    photoPart: selectPhotoDock(turns),
    readyCta: variant === 'onboarding' ? readyCtaOf(turns) : null,
  }
  // A dock plan that no longer waits for the owner is still handed to the dock, but does not count
  // as open here.
  const isDockOpen = Object.values(asked).some(Boolean) || Boolean(plans.dockPlan && isAwaitingOwner(plans.dockPlan))
  // Without a location part this compares undefined with null, which is false, so the usual
  // placeholder stays. Once the part on screen is skipped the ids match and the composer asks for
  // an address.
  const typesAddress = asked.locationPart?.id === skippedLocationId
  const sendText = (text: string) => void send(text)

  /** A chip leaves the thread once it is pressed. On a phone the composer would raise the keyboard over the reply. */
  function keepFocus() {
    if (isWide) draft.focus()
  }

  function sendPicked(text: string) {
    sendText(text)
    keepFocus()
  }

  // Goes through the conversation's own retry; sending the text once more would be a new message.
  function retry() {
    void conversation.retry()
    keepFocus()
  }

  // Everything that leaves the page sits in the callback, so nothing is prefilled, closed or
  // opened until requestLeave runs it.
  const askSupport = (text: string) =>
    requestLeave(() => {
      // Set before the navigation, so the text is there when the support page opens. Writing
      // through getState does not subscribe this component to the store.
      useSupportPrefillStore.getState().setPrefill(text, page?.path ?? null)
      onClose?.()
      router.push('/support/new')
    })

  // The alert needs a failed read with no messages at all; an error beside loaded messages is not
  // told there. The key on the thread makes React mount a fresh one when the conversation changes.
  // The composer gets sending and continuing apart, where the thread gets the one busy flag.
  return (
    <>
      {sessionId && chat.error && !chat.messages && (
        <p role="alert" className="px-4 pt-3 text-body-sm text-danger">
          {SHELL_COPY.notOpened}
        </p>
      )}
      <ChatThread
        key={chat.conversationKey}
        turns={turns}
        isLoading={chat.isLoading}
        isSending={isBusy}
        toolLabel={chat.toolLabel}
        actionsEnabled={actionsEnabled}
        offline={status.state === 'offline'}
        suggestions={context.suggestions}
        onSuggest={draft.offer}
        chips={context.chips}
        chipsLoading={shell.chipsLoading}
        onChip={({ text, action }) => (action === 'send' ? sendPicked(text) : draft.offer(text))}
        renderPlan={renderPlan}
        choiceVisible={plans.choiceVisible}
        onChoose={sendPicked}
        onFollowUp={sendPicked}
        onRetry={retry}
        footer={limitNotice && <CreditsLimitNotice {...limitNotice} />}
        dockedCta={asked.readyCta}
        dockOpen={isDockOpen}
        composerHasText={draft.text.trim() !== ''}
        errorHandoff={conversation.errorHandoff}
        onHandoff={variant === 'onboarding' ? undefined : askSupport}
        {...feedback.thread}
      />
      <ReplyDock
        {...asked}
        surface={variant}
        desktop={isWide}
        autoFocus={isWide}
        isSending={isBusy}
        dockPlan={plans.dockPlan}
        renderPlanCard={renderPlanCard}
        skippedPartId={skippedPartId}
        onSkipQuestions={setSkippedPartId}
        onAnswer={(text, answers) => void send(text, undefined, answers)}
        skippedLocationId={skippedLocationId}
        onSkipLocation={setSkippedLocationId}
        onLocation={(location) => void send(LOCATION_SENT_TEXT, undefined, undefined, location)}
        onDeviceSetup={sendText}
        onPhoto={sendText}
        onReadyCta={onReadyCta ?? (({ href }) => router.replace(href))}
        onFocusComposer={draft.focus}
        composer={
          <ChatComposer
            isSending={chat.isSending}
            pending={chat.continuing}
            draftValue={draft.text}
            onDraftChange={draft.setText}
            photoValue={draft.photo}
            onPhotoChange={draft.setPhoto}
            onSend={send}
            onStop={chat.stop}
            autoFocus={isWide && (variant === 'panel' || !sessionId)}
            focusRequest={draft.focusRequest}
            canAttachImage={actionsEnabled && canManage}
            placeholder={typesAddress ? SHELL_COPY.addressPlaceholder : context.placeholder}
            footnote={conversation.footnote}
          />
        }
      />
    </>
  )
}
