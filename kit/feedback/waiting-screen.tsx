import { Spinner } from './spinner'

const WAITING_COPY = { loading: 'در حال بارگذاری…', redirecting: 'در حال انتقال…' }

interface WaitingScreenProps {
  reason?: keyof typeof WAITING_COPY
  /** In place of the reason's words. */
  text?: string
}

/** Fills the window while there is no page yet whose shape a skeleton could take. */
export function WaitingScreen({ reason = 'loading', text = WAITING_COPY[reason] }: WaitingScreenProps) {
  return (
    <div
      data-slot="waiting-screen"
      className="flex min-h-safe-screen flex-col items-center justify-center gap-4 text-ink-2"
    >
      <Spinner size="xl" />
      <p className="text-body-sm">{text}</p>
    </div>
  )
}
