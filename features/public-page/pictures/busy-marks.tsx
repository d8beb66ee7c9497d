import { Spinner } from '@/kit/feedback/spinner'

/** Lies over a picture that is being replaced or deleted. */
export function BusyVeil() {
  return (
    <span className="absolute inset-0 flex items-center justify-center bg-black/45 text-white">
      <Spinner size="lg" aria-hidden />
    </span>
  )
}

export function BusyLine({ children }: { children: string }) {
  return (
    <p role="status" className="flex items-center gap-2 text-body-sm text-ink-2">
      <Spinner size="sm" aria-hidden />
      {children}
    </p>
  )
}
