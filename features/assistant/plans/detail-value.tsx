/*
 * Shows the value of one detail of a plan step, and lets the owner type over it where it is a
 * guess. DetailValue picks between plain text, marked text and ReviseControl, which swaps a button
 * for an input. Each keystroke goes to useTypedValue and not to local state, so the text does not
 * hang on the input being mounted.
 */
import { type KeyboardEvent, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { Input } from '@/kit/forms/input'
import { cn } from '@/kit/foundation/cn'
import { GUESS_HINT, isGuessDetail } from '../model/plan-copy'
import type { PlanStep, PlanStepDetail } from '../model/plan-view'
import { useTypedValue } from './typed-values'

const GUESSED = 'underline decoration-2 decoration-brand decoration-dotted underline-offset-[6px]'

export interface ReviseProps {
  /** Sends what was typed over the guesses. Without it they stand as they are. */
  onRevise?: () => void
}

interface ValueProps extends ReviseProps {
  step: PlanStep
  detail: PlanStepDetail
}

/**
 * Kept outside the component so that the ref stays the same function: a new one on each render
 * would select the text again after every keystroke. React may pass null on unmount.
 */
const selectAll = (input: HTMLInputElement | null) => {
  input?.focus()
  input?.select()
}

function ReviseControl({ step, detail, onRevise }: Required<ValueProps>) {
  const { labelFa, valueFa } = detail
  const { typed = valueFa, setTyped } = useTypedValue(step, detail)
  const [isEditing, setIsEditing] = useState(false)
  const button = useRef<HTMLButtonElement>(null)

  function onKeyDown(event: KeyboardEvent<HTMLInputElement>) {
    // An Enter that only confirms an input method's candidate must not send anything.
    if (event.nativeEvent.isComposing || (event.key !== 'Enter' && event.key !== 'Escape')) return
    // Or Enter would press the button that gets the focus back.
    event.preventDefault()
    // The button is not in the document while the input is. Without the synchronous render,
    // button.current would still be null on the next line.
    flushSync(() => setIsEditing(false))
    button.current?.focus()
    // Escape drops the typed text. Leaving by blur calls neither, so it closes the input without
    // sending or resetting.
    if (event.key === 'Enter') onRevise()
    else setTyped()
  }

  if (isEditing) {
    return (
      <Input
        ref={selectAll}
        defaultValue={typed}
        placeholder={valueFa}
        aria-label={`${labelFa}، ${step.summaryFa}`}
        enterKeyHint="send"
        className="h-9 w-36 px-2"
        onChange={(event) => setTyped(event.target.value)}
        onKeyDown={onKeyDown}
        onBlur={() => setIsEditing(false)}
      />
    )
  }
  return (
    <button
      ref={button}
      type="button"
      title={GUESS_HINT}
      aria-label={`${typed}. ${GUESS_HINT}`}
      className={cn('touch-target rounded-sm text-ink', GUESSED)}
      onClick={() => setIsEditing(true)}
    >
      {typed}
    </button>
  )
}

export function DetailValue({ step, detail, onRevise }: ValueProps) {
  if (!isGuessDetail(detail.labelFa)) return detail.valueFa
  if (!onRevise) return <span className={GUESSED}>{detail.valueFa}</span>
  return <ReviseControl step={step} detail={detail} onRevise={onRevise} />
}
