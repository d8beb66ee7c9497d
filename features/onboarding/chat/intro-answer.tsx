/*
 * Shows the one control that fits the current prompt of the intro: buttons for the business types,
 * an alert with a retry, or the chat composer. The prompt is derived from the intro state, which
 * the parent owns; every answer goes back through act as an action. Only the draft, its fault and
 * a focus counter are kept here.
 */
import { useEffect, useState } from 'react'
import { ChatComposer } from '@/features/assistant/chat-composer'
import { Button } from '@/kit/actions/button'
import { Alert, AlertDescription } from '@/kit/feedback/alert'
import { BUSINESS_TYPE_OPTIONS } from '../business-types'
import { type IntroAction, type IntroPrompt, type IntroState, introPrompt } from '../intro-state'
import { ONBOARDING_COPY } from '../onboarding-copy'
import { validateBusinessTypeLabel, validateWorkspaceName } from '../workspace-rules'

/**
 * Prompts without an entry fall back to the general chat placeholder.
 */
const PLACEHOLDERS: Partial<Record<IntroPrompt, string>> = {
  name: ONBOARDING_COPY.namePlaceholder,
  business_type_other: ONBOARDING_COPY.otherPlaceholder,
}

const UNDER_THREAD = 'shrink-0 animate-fade-in px-4 pt-2 pb-[max(1rem,env(safe-area-inset-bottom))]'

interface IntroAnswerProps {
  intro: IntroState
  act: (action: IntroAction) => void
}

/** What the owner answers the script with: the composer, the types, or a second try. */
export function IntroAnswer({ intro, act }: IntroAnswerProps) {
  const prompt = introPrompt(intro)

  // 'other' is not an answer yet: it only marks the own words as pending, which brings up the
  // composer. Any other key is sent as the final type at once.
  if (prompt === 'business_type') {
    return (
      <fieldset aria-label={ONBOARDING_COPY.askType} className={`${UNDER_THREAD} flex flex-wrap gap-2`}>
        {BUSINESS_TYPE_OPTIONS.map(({ key, labelFa }) => (
          <Button
            key={key}
            type="button"
            variant="outline"
            className="bg-surface"
            onClick={() =>
              act(key === 'other' ? { type: 'other', pending: true } : { type: 'business_type', businessType: key })
            }
          >
            {labelFa}
          </Button>
        ))}
      </fieldset>
    )
  }
  if (prompt === 'retry') {
    return (
      <div className={`${UNDER_THREAD} flex flex-col gap-3`}>
        <Alert variant="destructive">
          <AlertDescription>{intro.errorFa}</AlertDescription>
        </Alert>
        <Button type="button" className="sm:self-start" onClick={() => act({ type: 'retry' })}>
          {ONBOARDING_COPY.retry}
        </Button>
      </div>
    )
  }
  return <IntroComposer prompt={prompt} act={act} />
}

function IntroComposer({ prompt, act }: { prompt: IntroPrompt; act: IntroAnswerProps['act'] }) {
  const [draft, setDraft] = useState('')
  const [fault, setFault] = useState<string | null>(null)
  // A counter and not a flag, so that each new question is a change, even when the one before also
  // asked for focus.
  const [focusRequest, setFocusRequest] = useState(0)
  // The composer takes typed answers for these two prompts only; under any other it is shown as
  // pending.
  const asksName = prompt === 'name'
  const asksType = prompt === 'business_type_other'

  useEffect(() => {
    if (asksName || asksType) setFocusRequest((count) => count + 1)
  }, [asksName, asksType])

  // A text that fails its check is put back into the draft with the fault shown, and act is not
  // called. One that passes clears the fault and goes on as typed, since the check only decides.
  function send(text: string) {
    const checked = asksName ? validateWorkspaceName(text) : validateBusinessTypeLabel(text)
    setFault(checked.ok ? null : checked.messageFa)
    if (!checked.ok) setDraft(text)
    else act(asksName ? { type: 'name', name: text } : { type: 'business_type', businessType: 'other', label: text })
  }

  // False for prompts that take no typed answer, which removes the whole footnote. Otherwise a
  // fault takes the hint's place, and the way back to the type buttons stays beside it.
  const hint = asksName ? ONBOARDING_COPY.nameHint : asksType && ONBOARDING_COPY.otherHint
  return (
    <ChatComposer
      isSending={false}
      pending={!asksName && !asksType}
      draftValue={draft}
      onDraftChange={setDraft}
      onSend={send}
      onStop={() => {}}
      focusRequest={focusRequest}
      placeholder={PLACEHOLDERS[prompt] ?? ONBOARDING_COPY.chatPlaceholder}
      footnote={
        hint && (
          <span className="flex flex-wrap items-center justify-center gap-x-2">
            {fault ? (
              <span role="alert" className="text-danger">
                {fault}
              </span>
            ) : (
              hint
            )}
            {asksType && (
              <Button
                type="button"
                variant="link"
                className="touch-target text-caption"
                onClick={() => act({ type: 'other', pending: false })}
              >
                {ONBOARDING_COPY.otherBack}
              </Button>
            )}
          </span>
        )
      }
    />
  )
}
