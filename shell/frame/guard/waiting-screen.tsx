/*
 * Fills the screen with a spinner and one line of text, "loading" unless told otherwise. The keys
 * of the copy are the permitted reasons, so a new one needs its text here.
 */
import { Spinner } from '@/kit/feedback/spinner'

const WAITING_COPY = { loading: 'در حال بارگذاری…', redirecting: 'در حال انتقال…' }

export function WaitingScreen({ reason = 'loading' }: { reason?: keyof typeof WAITING_COPY }) {
  return (
    <div
      data-slot="waiting-screen"
      className="flex min-h-safe-screen flex-col items-center justify-center gap-4 text-ink-2"
    >
      <Spinner size="xl" />
      <p className="text-body-sm">{WAITING_COPY[reason]}</p>
    </div>
  )
}
