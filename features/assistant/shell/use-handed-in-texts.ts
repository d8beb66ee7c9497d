import { useEffect, useEffectEvent, useRef } from 'react'
import { VORLI_SETUP_READ_ONLY_PROMPT, VORLI_SETUP_STARTER } from '../vorli-copy'

/** How long a message waits to learn what the assistant may do, before the owner gets it as a draft. */
const STATUS_PATIENCE_MS = 5000

/** A text from another screen, acted on once for each nonce. */
export interface TextRequest {
  text: string
  nonce: number
}

interface HandedInTexts {
  draftRequest?: TextRequest
  sendRequest?: TextRequest
  actions: { loaded: boolean; enabled: boolean }
  /** A message waits for the end of the turn: the engine takes one at a time. */
  isBusy: boolean
  setDraft: (text: string) => void
  send: (text: string) => unknown
}

export function useHandedInTexts({ draftRequest, sendRequest, actions, isBusy, setDraft, send }: HandedInTexts) {
  const handled = useRef<{ draft?: number; send?: number; inAnswer?: string }>({})

  useEffect(() => {
    if (!draftRequest || handled.current.draft === draftRequest.nonce) return
    handled.current.draft = draftRequest.nonce
    setDraft(draftRequest.text)
  }, [draftRequest, setDraft])

  const deliver = useEffectEvent(({ text, nonce }: TextRequest) => {
    handled.current.send = nonce
    handled.current.inAnswer = text
    if (!actions.loaded) setDraft(text)
    else if (!actions.enabled && text === VORLI_SETUP_STARTER) setDraft(VORLI_SETUP_READ_ONLY_PROMPT)
    else send(text)
  })

  useEffect(() => {
    if (!isBusy) handled.current.inAnswer = undefined
    if (!sendRequest || handled.current.send === sendRequest.nonce) return
    // Pressed again while it is being answered.
    if (isBusy && handled.current.inAnswer === sendRequest.text) handled.current.send = sendRequest.nonce
    if (isBusy) return
    if (actions.loaded) return deliver(sendRequest)
    const timer = setTimeout(() => deliver(sendRequest), STATUS_PATIENCE_MS)
    return () => clearTimeout(timer)
  }, [sendRequest, actions.loaded, isBusy])
}
