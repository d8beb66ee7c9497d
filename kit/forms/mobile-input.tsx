/*
 * Adds to `NumericInput` a paste handler that reports a normalised number through the same
 * `onChange` as typing.
 */
import type { ClipboardEvent, ComponentProps } from 'react'
import { isMobileNumber, normalizeMobile } from '@/core/phone'
import { NumericInput } from './numeric-input'

/** Also takes a pasted number as contacts write it, "+98 912 …", which `NumericInput` refuses. */
export function MobileInput({ onChange, ...props }: ComponentProps<typeof NumericInput>) {
  function takePastedNumber(event: ClipboardEvent) {
    const pasted = normalizeMobile(event.clipboardData.getData('text'))
    if (!isMobileNumber(pasted)) return
    // Keeps the browser from inserting the raw text too; other pastes returned above and go the
    // usual way.
    event.preventDefault()
    onChange?.(pasted)
  }
  return <NumericInput maxLength={11} onChange={onChange} onPaste={takePastedNumber} {...props} />
}
