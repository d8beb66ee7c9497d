/*
 * Draws a last-resort screen for an error and hands that error to the two telemetry reporters. Its
 * colours and font come from custom properties, each with a literal fallback, so the page stays
 * legible when none of them is defined. The button calls the `reset` it was given and keeps no
 * state here. The texts are exported because the page boundary in the layouts uses the same title.
 */
import { type CSSProperties, useEffect } from 'react'
import { reportBoundaryError } from '@/core/telemetry/client-errors'
import { captureException } from '@/core/telemetry/error-monitor'

export const GLOBAL_ERROR_COPY = {
  title: 'مشکلی پیش آمد',
  hint: 'صفحه را دوباره باز کنید.',
  retry: 'دوباره امتحان کنید',
}

// No kit and no classes: either of them, or the style sheet, may be what failed.
const STYLES = {
  page: {
    display: 'grid',
    placeItems: 'center',
    boxSizing: 'border-box',
    minHeight: '100dvh',
    padding: 16,
    background: 'var(--color-canvas, #f4f7f9)',
    color: 'var(--color-ink, #082938)',
    fontFamily: 'var(--font-sans, "Vazirmatn RD", Tahoma, system-ui, sans-serif)',
  },
  card: {
    boxSizing: 'border-box',
    width: '100%',
    maxWidth: '28rem',
    padding: 24,
    border: '1px solid var(--color-line, #dde3e7)',
    borderRadius: 20,
    background: 'var(--color-surface, #ffffff)',
    textAlign: 'center',
  },
  title: { margin: 0, fontSize: 20, fontWeight: 700, lineHeight: 1.6 },
  hint: { margin: '4px 0 24px', fontSize: 15, lineHeight: 1.8, color: 'var(--color-ink-2, #4d5a62)' },
  button: {
    width: '100%',
    minHeight: 48,
    border: 0,
    borderRadius: 24,
    background: 'var(--color-ink, #082938)',
    color: 'var(--color-surface, #ffffff)',
    fontFamily: 'inherit',
    fontSize: 16,
    fontWeight: 600,
    cursor: 'pointer',
  },
} satisfies Record<string, CSSProperties>

export function GlobalErrorPage({ error, reset }: { error: Error; reset: () => void }) {
  // An effect, since drawing must stay free of side effects. A second render with the same error
  // object reports nothing new; another error object is reported again.
  useEffect(() => {
    reportBoundaryError(error)
    captureException(error)
  }, [error])

  // Language and direction are set here, so the Persian text runs right to left whatever the
  // document itself declares.
  return (
    <main lang="fa" dir="rtl" style={STYLES.page}>
      <div role="alert" style={STYLES.card}>
        <h1 style={STYLES.title}>{GLOBAL_ERROR_COPY.title}</h1>
        <p style={STYLES.hint}>{GLOBAL_ERROR_COPY.hint}</p>
        <button type="button" style={STYLES.button} onClick={reset}>
          {GLOBAL_ERROR_COPY.retry}
        </button>
      </div>
    </main>
  )
}
