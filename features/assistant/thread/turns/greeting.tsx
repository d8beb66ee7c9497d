/*
 * Greets the owner with the assistant's mark and one bubble, whose shared opening is followed by a
 * text that depends on whether actions are enabled; `offline` changes only the mark.
 */
import { VorliMark } from '../../vorli-mark'
import { Bubble, BubbleContent } from '../bubbles/bubble'
import { Message } from '../bubbles/message'
import { THREAD_COPY } from '../thread-copy'

export function Greeting({ actionsEnabled, offline }: { actionsEnabled: boolean; offline: boolean }) {
  return (
    <Message align="end" className="items-end gap-2.5">
      <VorliMark size={28} state={offline ? 'offline' : 'idle'} className="shrink-0" />
      <Bubble variant="muted" align="end" tail>
        <BubbleContent>
          {THREAD_COPY.greeting}
          {actionsEnabled ? THREAD_COPY.greetingWithActions : THREAD_COPY.greetingReadOnly}
        </BubbleContent>
      </Bubble>
    </Message>
  )
}
