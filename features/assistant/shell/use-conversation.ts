/*
 * Builds the single object an assistant surface works from, joining the chat with its status,
 * draft, plans, feedback and limit notice. Events from the chat pass through one handler, which
 * feeds the status machine and the turn timer and sets the error handoff. Results of sending go to
 * the limit notice instead. Hook order matters here, because React runs the effects of a component
 * in the order they are declared.
 */
import { useCallback, useEffect, useMemo, useRef, useState } from 'react'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { isModelDown } from '@/features/onboarding/kickoff'
import type { ImageAttachment } from '@/features/support/image-attachment'
import { changeUnsentMessage, useUnsentMessage } from '../chat/unsent-message'
import { useAgentChat } from '../chat/use-chat'
import type { LocationAnswer } from '../model/location-request'
import type { QuestionnaireAnswer } from '../model/question-answers'
import type { VorliMachineEvent } from '../model/status-machine'
import type { ComposerPhoto } from '../thread/composer/use-composer-photo'
import { useAgentActionsStatus } from '../use-agent-actions-status'
import { useAgentCredits } from '../use-agent-credits'
import { useAgentSession } from '../use-agent-sessions'
import { useVorliSettings } from '../use-vorli-settings'
import { VORLI_ANSWER_LENGTH_SENT } from '../vorli-settings'
import { composerFootnote } from './composer-footnote'
import type { AgentShellProps } from './shell-props'
import { useConversationPlans } from './use-conversation-plans'
import { useHandedInTexts } from './use-handed-in-texts'
import { useLimitNotice } from './use-limit-notice'
import { useReplyFeedback } from './use-reply-feedback'
import { useVorliMachine } from './use-status-machine'
import { useTurnTiming } from './use-turn-timing'

/** The unsent message of the business, as this surface edits it. */
function useComposerDraft(workspaceId: string) {
  const { text, photo } = useUnsentMessage(workspaceId)
  const [focusRequest, setFocusRequest] = useState(0)
  const lastOffer = useRef('')

  const edit = useMemo(() => {
    // A count rather than a flag, so that a second request is again a new value and can trigger an
    // effect.
    const focus = () => setFocusRequest((count) => count + 1)
    // The edit gets the stored text rather than the rendered one, so these functions need no text
    // in their dependencies and keep their identity until the workspace changes.
    const change = (edited: (text: string) => string) =>
      changeUnsentMessage(workspaceId, (message) => ({ text: edited(message.text) }))
    return {
      focus,
      change,
      setText: (next: string) => change(() => next),
      setPhoto: (next: ComposerPhoto) => changeUnsentMessage(workspaceId, () => ({ photo: next })),
      /** Takes the place of an earlier offer, and stands below what the owner has typed. */
      offer(offered: string) {
        // An offer that is still the whole message is replaced: "Book" followed by an offer of
        // "Call" leaves "Call". Typed text is kept, so "Hello " becomes "Hello\nBook". The ref
        // changes only afterwards, because this comparison needs the previous offer.
        change((typed) => (typed.trim() && typed !== lastOffer.current ? `${typed.trimEnd()}\n${offered}` : offered))
        lastOffer.current = offered
        focus()
      },
    }
  }, [workspaceId])
  return { text, photo, focusRequest, ...edit }
}

/** Ties the engine, the status, the plans, the verdicts and the allowance of one surface together. */
export function useAgentConversation(props: AgentShellProps) {
  const { variant, sessionId, page = null, onModelDown } = props
  const isOnboarding = variant === 'onboarding'
  const workspaceId = useWorkspaceId()
  const actions = useAgentActionsStatus(workspaceId)
  const { detail } = useAgentSession(workspaceId, sessionId)
  // Only an explicit false on the session turns actions off; while its detail is undefined, the
  // workspace status decides alone.
  const actionsEnabled = actions.enabled && detail?.actionsEnabled !== false
  const { status, dispatch } = useVorliMachine({ actionsEnabled })
  const timeTurn = useTurnTiming(variant)
  const { settings } = useVorliSettings()
  const { credits } = useAgentCredits(workspaceId)
  const draft = useComposerDraft(workspaceId ?? '')
  const [errorHandoff, setErrorHandoff] = useState(false)

  function onStatusEvent(event: VorliMachineEvent) {
    dispatch(event)
    timeTurn(event)
    if (isOnboarding && isModelDown(event)) onModelDown?.()
    if (event.type === 'turn_started') setErrorHandoff(false)
    // A lost connection counts as no reason for a handoff, even if isModelDown accepts the event.
    // A failure that doesn't qualify also clears an earlier handoff.
    if (event.type === 'turn_failed') setErrorHandoff(isModelDown(event) && event.reason !== 'connection')
  }

  const chat = useAgentChat(sessionId, {
    onStatusEvent,
    answerLength: VORLI_ANSWER_LENGTH_SENT ? settings.answerLength : undefined,
    onSessionCreated: props.onSessionCreated,
    getPage: () => page,
  })
  const { conversationKey, send: sendMessage } = chat
  const isBusy = chat.isSending || chat.continuing

  // The order of the hooks below is that of their effects: reset, then a handed-in message, then the plans.
  useEffect(() => {
    // The reset has to come first, or it would wipe out the turn_started below. That one goes
    // straight to dispatch, so the timer gets no start for a turn that was already running.
    onStatusEvent({ type: 'reset' })
    // The surface before this one has left an answer that still streams.
    if (chat.isSending) dispatch({ type: 'turn_started' })
  }, [conversationKey])

  const { notice: limitNotice, setRefusedIn } = useLimitNotice(chat, credits)
  const send = useCallback(
    async (text: string, image?: ImageAttachment, answers?: QuestionnaireAnswer, location?: LocationAnswer) => {
      const result = await sendMessage(text, undefined, image, answers, location)
      // The key is the one captured when sending began, so a refusal that arrives after a switch
      // is still recorded against the conversation it belongs to.
      if (result === 'exhausted') setRefusedIn(conversationKey)
      // The allowance was refilled, or more was bought.
      if (result === 'ok') setRefusedIn(null)
      return result
    },
    [sendMessage, setRefusedIn, conversationKey],
  )

  async function retry() {
    if ((await chat.retry()) === 'exhausted') setRefusedIn(conversationKey)
  }

  const { draftRequest, sendRequest } = props
  // Handed-in drafts go through offer, so they follow its rule of never overwriting typed text.
  useHandedInTexts({ draftRequest, sendRequest, actions, isBusy, setDraft: draft.offer, send })
  const plans = useConversationPlans({ workspaceId, chat, actionsEnabled, isOnboarding, dispatch })
  // Comes after the plans because it takes their resolve function. Onboarding passes no session id
  // here.
  const feedback = useReplyFeedback({
    workspaceId,
    sessionId: isOnboarding ? null : sessionId,
    turns: chat.turns,
    resolvePlan: plans.actions.resolve,
  })
  const footnote = isOnboarding ? undefined : composerFootnote({ billing: chat.billing, credits })

  return {
    chat,
    isBusy,
    status,
    actionsEnabled,
    errorHandoff,
    draft,
    send,
    retry,
    plans,
    feedback,
    limitNotice,
    footnote,
  }
}

export type AgentConversation = ReturnType<typeof useAgentConversation>
