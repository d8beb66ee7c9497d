/*
 * Collects a text and a photo and hands them to the owner, or asks the owner to stop a running
 * answer. The form's submit and the Enter key both lead to send, which empties the composer, waits
 * for a paint and only then calls onSend; the result "exhausted" brings the message back. Draft
 * and photo can each be held by the owner or in here. While an answer streams the same button
 * stops it, and it stays busy until isSending turns false.
 */
import { type KeyboardEvent, type ReactNode, useId, useRef, useState } from 'react'
import { afterPaint } from '@/core/after-paint'
import type { ImageAttachment } from '@/features/support/image-attachment'
import { useMediaQuery } from '@/kit/foundation/breakpoints'
import { AttachButton, SubmitButton } from './thread/composer/composer-buttons'
import { PhotoTray } from './thread/composer/photo-tray'
import { useComposerField } from './thread/composer/use-composer-field'
import { type ComposerPhoto, useComposerPhoto } from './thread/composer/use-composer-photo'
import { COMPOSER_COPY } from './thread/thread-copy'
import { vibrate } from './thread/vibrate'
import { AGENT_MESSAGE_MAX_LENGTH } from './vorli-href'

interface ChatComposerProps {
  /** An answer is streaming: the button stops it. */
  isSending: boolean
  /** The assistant goes on by itself, and nothing can be sent. */
  pending?: boolean
  /** The result "exhausted" puts the message back into the composer. */
  onSend: (text: string, attachment?: ImageAttachment) => unknown
  onStop: () => void
  /** Makes the draft the owner's to keep. */
  draftValue?: string
  onDraftChange?: (text: string) => void
  /** Makes the photo the owner's to keep. */
  photoValue?: ComposerPhoto
  onPhotoChange?: (photo: ComposerPhoto) => void
  autoFocus?: boolean
  /** Each new value above 0 focuses the field, with the caret at the end. */
  focusRequest?: number
  canAttachImage?: boolean
  placeholder?: string
  footnote?: ReactNode
}

export function ChatComposer({
  isSending,
  pending = false,
  onSend,
  onStop,
  draftValue,
  onDraftChange,
  photoValue,
  onPhotoChange,
  autoFocus = false,
  focusRequest,
  canAttachImage = false,
  placeholder = COMPOSER_COPY.placeholder,
  footnote,
}: ChatComposerProps) {
  const [ownDraft, setOwnDraft] = useState('')
  // An owner's empty string is a draft too, so only undefined falls back to the inner state.
  const draft = draftValue ?? ownDraft
  const field = useComposerField({ draft, autoFocus, focusRequest })
  const focusField = () => field.current?.focus({ preventScroll: true })
  const { photo, pick, hold, drop } = useComposerPhoto({
    allowed: canAttachImage,
    held: photoValue,
    onChange: onPhotoChange,
    onReady: focusField,
  })
  const isTouchScreen = useMediaQuery('(pointer: coarse)')
  const footnoteId = useId()
  // A ref, because a second Enter can come before the next render and must already see it.
  const isHandingOver = useRef(false)
  const [isStopping, setStopping] = useState(false)
  // Set during the render, so React draws again at once and a stopped button is never painted into
  // the next state. The condition is false on the second pass, which ends the loop.
  if (isStopping && !isSending) setStopping(false)

  const { attachment, preparing = false } = photo
  const text = draft.trim()
  const isTooLong = draft.length > AGENT_MESSAGE_MAX_LENGTH
  // Either part is enough for a message. A photo still in preparation holds back the text as well,
  // or the text would leave without it.
  const hasMessage = (text !== '' || attachment !== undefined) && !preparing

  function setDraft(next: string) {
    // A draft held by the owner changes only through onDraftChange. Otherwise the inner state
    // changes, and the owner still hears of it.
    if (draftValue === undefined) setOwnDraft(next)
    onDraftChange?.(next)
  }

  async function send() {
    if (!hasMessage || isSending || pending || isHandingOver.current || text.length > AGENT_MESSAGE_MAX_LENGTH) return
    // Text and attachment are constants of this render, so emptying the composer does not touch
    // what is sent below.
    setDraft('')
    drop()
    vibrate(8)
    // The emptied field answers the tap; drawn with it, the thread would hold it back on a slow phone.
    isHandingOver.current = true
    await afterPaint()
    // Released before onSend runs: from here on the owner holds back further messages through
    // isSending and pending, and the wait for the answer does not lock the composer.
    isHandingOver.current = false
    if ((await onSend(text, attachment)) !== 'exhausted') return
    // What was typed meanwhile stays.
    if (!field.current?.value) setDraft(text)
    if (attachment) hold(attachment)
  }

  function stop() {
    setStopping(true)
    onStop()
  }

  function sendOnEnter(event: KeyboardEvent) {
    // During a composition Enter confirms the word in the input method. On a touch screen it keeps
    // its usual meaning of a new line, and the button sends.
    if (event.key !== 'Enter' || event.shiftKey || event.nativeEvent.isComposing || isTouchScreen) return
    event.preventDefault()
    void send()
  }

  return (
    <form
      data-slot="chat-composer"
      noValidate
      onSubmit={(event) => {
        event.preventDefault()
        // Stopping is reached only through the button. Enter in the field goes to send, which
        // refuses while an answer streams.
        if (isSending) stop()
        else void send()
      }}
      className="shrink-0 px-4 pt-2 pb-[max(0.75rem,env(safe-area-inset-bottom))]"
    >
      <PhotoTray
        photo={photo}
        onRemove={() => {
          drop()
          focusField()
        }}
      />
      <div className="has-[textarea:focus]:field-focus flex items-end gap-1 rounded-3xl border border-line-field bg-surface p-1.25 transition-colors has-aria-invalid:border-danger has-aria-invalid:[--field-focus-color:var(--color-danger)]">
        {canAttachImage && <AttachButton disabled={isSending || preparing} onPick={pick} />}
        <textarea
          ref={field}
          name="message"
          rows={1}
          autoComplete="off"
          maxLength={AGENT_MESSAGE_MAX_LENGTH}
          enterKeyHint={isTouchScreen ? 'enter' : 'send'}
          dir={draft ? 'auto' : undefined}
          aria-label={COMPOSER_COPY.field}
          aria-invalid={isTooLong || undefined}
          aria-describedby={footnote ? footnoteId : undefined}
          placeholder={attachment ? COMPOSER_COPY.photoPlaceholder : placeholder}
          value={draft}
          onChange={({ target }) => setDraft(target.value)}
          onKeyDown={sendOnEnter}
          className="field-sizing-content max-h-40 min-h-9 min-w-0 flex-1 resize-none px-1 py-1 text-base outline-none [scrollbar-width:thin] placeholder:truncate first:ps-3"
        />
        <SubmitButton
          isSending={isSending}
          busy={isSending ? isStopping : pending}
          canSend={hasMessage && !isTooLong}
        />
      </div>
      {footnote && (
        <div id={footnoteId} className="px-2 pt-2 text-center text-caption text-ink-2">
          {footnote}
        </div>
      )}
    </form>
  )
}
