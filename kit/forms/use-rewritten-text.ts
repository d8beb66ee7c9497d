import { type ChangeEvent, type ComponentProps, type CompositionEvent, useLayoutEffect, useState } from 'react'

interface Edit {
  input: HTMLInputElement
  /** How many kept characters stood behind the caret. Counted from the end, since leading zeros may vanish. */
  keptBehind: number
  deletedForwards: boolean
  /** The keyboard's unfinished text: rewriting it would break the composition or double its characters. */
  composing?: string
}

function caretIn(text: string, isKept: (character: string) => boolean, { keptBehind, deletedForwards }: Edit) {
  let caret = text.length
  for (let passed = 0; caret > 0 && passed < keptBehind; caret--) {
    if (isKept(text.charAt(caret - 1))) passed++
  }
  // Backspace and Delete each step over a separator in their own direction, so that neither gets stuck at one.
  if (!deletedForwards && caret > 0 && !isKept(text.charAt(caret - 1))) caret--
  return caret
}

interface RewrittenText {
  /** What the field is to show. */
  text: string
  /** Whether a character of the typed or the shown text counts for the caret's place. */
  isKept: (character: string) => boolean
  onTyped: (typed: string) => void
  onCompositionEnd?: ComponentProps<'input'>['onCompositionEnd']
}

/**
 * Props for an input that shows something other than what was typed. Writing another text into a field sends
 * its caret to the end; this puts it back where the user was.
 */
export function useRewrittenText({ text, isKept, onTyped, onCompositionEnd }: RewrittenText) {
  const [edit, setEdit] = useState<Edit>()

  useLayoutEffect(() => {
    if (!edit || edit.composing !== undefined || document.activeElement !== edit.input) return
    const caret = caretIn(text, isKept, edit)
    edit.input.setSelectionRange(caret, caret)
  }, [edit, text, isKept])

  function read(input: HTMLInputElement, { isComposing, inputType }: Partial<InputEvent> = {}) {
    const typed = input.value
    setEdit({
      input,
      keptBehind: [...typed.slice(input.selectionEnd ?? typed.length)].filter(isKept).length,
      deletedForwards: inputType === 'deleteContentForward',
      composing: isComposing ? typed : undefined,
    })
    onTyped(typed)
  }

  return {
    value: edit?.composing ?? text,
    onChange: (event: ChangeEvent<HTMLInputElement>) => read(event.currentTarget, event.nativeEvent),
    onCompositionEnd: (event: CompositionEvent<HTMLInputElement>) => {
      read(event.currentTarget)
      onCompositionEnd?.(event)
    },
  }
}
