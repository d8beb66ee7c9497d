import { ArrowUpIcon, ImagePlusIcon, SquareIcon } from 'lucide-react'
import { useRef } from 'react'
import { ATTACHMENT_ACCEPT } from '@/features/support/image-attachment'
import { Button } from '@/kit/actions/button'
import { HiddenFileInput } from '@/kit/forms/hidden-file-input'
import { COMPOSER_COPY } from '../thread-copy'

export function AttachButton({ disabled, onPick }: { disabled: boolean; onPick: (file: File) => void }) {
  const picker = useRef<HTMLInputElement>(null)
  return (
    <>
      <Button
        type="button"
        variant="text"
        size="icon-sm"
        aria-label={COMPOSER_COPY.attach}
        title={COMPOSER_COPY.attachHint}
        disabled={disabled}
        onClick={() => picker.current?.click()}
        className="text-ink-2"
      >
        <ImagePlusIcon aria-hidden />
      </Button>
      <HiddenFileInput ref={picker} accept={ATTACHMENT_ACCEPT} hidden onPick={onPick} />
    </>
  )
}

interface SubmitButtonProps {
  isSending: boolean
  /** Stopping, or waiting for the assistant to go on. */
  busy: boolean
  canSend: boolean
}

/** Send, stop or wait: one button, so that it keeps the focus from one to the next. */
export function SubmitButton({ isSending, busy, canSend }: SubmitButtonProps) {
  const restingLabel = busy ? COMPOSER_COPY.continuing : COMPOSER_COPY.send
  return (
    <Button
      type="submit"
      size="icon-sm"
      aria-label={isSending ? COMPOSER_COPY.stop : restingLabel}
      busy={busy}
      disabled={!isSending && !canSend}
      // The field keeps the focus, and a phone its keyboard.
      onMouseDown={(press) => press.preventDefault()}
    >
      {isSending ? <SquareIcon aria-hidden className="size-3.5 fill-current" /> : <ArrowUpIcon aria-hidden />}
    </Button>
  )
}
