/*
 * Draws a dismissible status line about the credits limit: quiet and end-aligned when the reply
 * above has already told it, otherwise a bordered box with the full label.
 */
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import { THREAD_COPY } from './thread-copy'

interface CreditsLimitNoticeProps {
  /** The reply above has said that the month's requests are used up. */
  serverSaidIt: boolean
  labelFa: string
  refillFa?: string | null
  onDismiss: () => void
}

export function CreditsLimitNotice({ serverSaidIt, labelFa, refillFa, onDismiss }: CreditsLimitNoticeProps) {
  // When the server has said it and there is no refill text, the close button stands alone.
  const text = serverSaidIt ? refillFa : labelFa
  return (
    <div
      role="status"
      className={cn(
        'flex items-center gap-3 text-body-sm',
        serverSaidIt
          ? 'justify-end text-ink-2'
          : 'justify-between rounded-xl border bg-surface py-2 ps-4 pe-2 font-bold',
      )}
    >
      {text && <p>{text}</p>}
      <Button type="button" variant="text" size="sm" onClick={() => onDismiss()}>
        {THREAD_COPY.close}
      </Button>
    </div>
  )
}
