/*
 * Draws three dots as one labelled image, so a screen reader meets a single label and not three
 * empty spans.
 */
import { THREAD_COPY } from '../thread-copy'
import './typing-dots.css'

export function TypingDots() {
  return (
    <span
      data-slot="typing-dots"
      role="img"
      aria-label={THREAD_COPY.typing}
      className="flex h-6 items-center gap-1 *:size-2 *:rounded-full *:bg-ink-2 *:opacity-35"
    >
      <span />
      <span />
      <span />
    </span>
  )
}
