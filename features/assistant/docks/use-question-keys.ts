import { type RefObject, useEffect, useEffectEvent } from 'react'
import { toEnglishDigits } from '@/core/digits'
import { isAnySheetOpen } from '@/kit/overlays/open-sheets'
import { CONVERSATION_ATTR } from '../model/question-answers'
import { isFocusLost } from '../thread/swap'
import type { Questionnaire } from './use-questionnaire'

const EDITABLE = 'input, textarea, select, [contenteditable]:not([contenteditable=false])'

/** Beside the side panel stands a page with keys of its own, so there the conversation must hold the focus. */
function isMeantFor(dock: HTMLElement, focused: Element | null) {
  const conversation = dock.closest(`[${CONVERSATION_ATTR}]`)
  if (!focused || focused === document.body) return conversation?.getAttribute(CONVERSATION_ATTR) === 'page'
  return (conversation ?? dock).contains(focused)
}

/** Digits pick an option, Enter ends a question of several picks, and Escape puts the form off. */
export function useQuestionKeys(
  dock: RefObject<HTMLElement | null>,
  form: Questionnaire,
  onSkip: () => void,
  disabled: boolean,
) {
  /** Tells whether the key did something. */
  function act(key: string, focused: Element | null) {
    const isTyping = !isFocusLost() && focused?.matches(EDITABLE)
    if (key === 'Escape') {
      if (form.isWriting) form.setIsWriting(false)
      else if (isTyping && !dock.current?.contains(focused)) return false
      else onSkip()
      return true
    }
    if (isTyping) return false
    if (key === 'Enter') return form.question.multiple && !focused?.matches('button, a') && form.moveOn()
    const digit = toEnglishDigits(key)
    return /^[1-6]$/.test(digit) && form.pick(Number(digit) - 1)
  }

  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    const focused = document.activeElement
    if (event.defaultPrevented || event.repeat || event.metaKey || event.ctrlKey || event.altKey) return
    if (!dock.current || isAnySheetOpen() || !isMeantFor(dock.current, focused)) return
    if (act(event.key, focused)) event.preventDefault()
  })

  useEffect(() => {
    if (disabled) return
    document.addEventListener('keydown', onKeyDown)
    return () => document.removeEventListener('keydown', onKeyDown)
  }, [disabled])
}
