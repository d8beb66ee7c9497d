/*
 * Shows the public page in an iframe, shrunk to fit the space it is given, under a cover that
 * lifts once the page reports ready. The measured room and the device go through previewLayout,
 * which yields the page size and scale for the iframe. Meanwhile usePreviewLink talks to the page
 * through the same iframe's ref and tells whether it is ready or overdue. A new frameKey remounts
 * the iframe and so loads it afresh; a change of device or room only restyles it.
 */
import { CircleAlert, RefreshCw } from 'lucide-react'
import { useLayoutEffect, useRef, useState } from 'react'
import { Button } from '@/kit/actions/button'
import { Spinner } from '@/kit/feedback/spinner'
import { cn } from '@/kit/foundation/cn'
import { PREVIEW_COPY, THEME_COPY } from '../theme-copy'
import { PHONE_BEZEL, PHONE_BODY, type PreviewDevice, previewLayout, type Size, WINDOW_BAR } from './preview-layout'
import { type PreviewLinkProps, usePreviewLink } from './use-preview-link'

export interface PreviewSource extends PreviewLinkProps {
  error: string | null
  onReload: () => void
}

/**
 * Measures the element that holds roomRef. The size is 0 × 0 until the observer first reports, and
 * previewLayout answers that with scale 0 for the phone and the desktop.
 */
function useRoom() {
  const roomRef = useRef<HTMLDivElement>(null)
  const [room, setRoom] = useState<Size>({ width: 0, height: 0 })
  useLayoutEffect(() => {
    const observer = new ResizeObserver((entries) => {
      const { width = 0, height = 0 } = entries[0]?.contentRect ?? {}
      // Handing back the known object when nothing has changed lets React skip the render; a new
      // object with equal numbers would count as a change.
      setRoom((known) => (known.width === width && known.height === height ? known : { width, height }))
    })
    if (roomRef.current) observer.observe(roomRef.current)
    return () => observer.disconnect()
  }, [])
  return { roomRef, room }
}

/**
 * Stays mounted and only turns invisible. The transition classes are present in the clear state
 * alone, so the cover fades out but comes back at once. It takes pointer events only with a
 * failure, when there is a button to press.
 */
function PreviewCover({ isReady, failure, onReload }: { isReady: boolean; failure: string | null; onReload(): void }) {
  // A failure outranks readiness: an error from the source covers even a page that has already
  // loaded.
  const isClear = isReady && !failure
  return (
    <div
      dir="rtl"
      aria-hidden={isClear}
      className={cn(
        'absolute inset-0 flex flex-col items-center justify-center gap-3 bg-surface p-5 text-center text-body-sm text-ink-2',
        !failure && 'pointer-events-none',
        isClear && 'invisible opacity-0 transition-[opacity,visibility] duration-300 motion-reduce:transition-none',
      )}
    >
      {failure ? (
        <>
          <CircleAlert className="size-6 text-danger" />
          <p role="alert">{failure}</p>
          <Button variant="neutral" onClick={onReload}>
            <RefreshCw data-icon="inline-start" />
            {THEME_COPY.retry}
          </Button>
        </>
      ) : (
        <>
          <Spinner aria-hidden />
          <p>{PREVIEW_COPY.loading}</p>
        </>
      )}
    </div>
  )
}

/** The real public page in the working look. All devices share one tree, so a change of device reloads nothing. */
export function PagePreviewFrame({
  device,
  error,
  onReload,
  className,
  ...link
}: PreviewSource & { device: PreviewDevice; className?: string }) {
  const { frameRef, isReady, hasTimedOut } = usePreviewLink(link)
  const { roomRef, room } = useRoom()
  const { page, scale } = previewLayout(device, room)
  const isPhone = device === 'mobile'
  // CSS scales only the iframe, so the phone around it needs sizes that are already multiplied. At
  // scale 0.5 the 410 × 864 body becomes 205 × 432, with a padding of 5 and corners of 1.5rem.
  const phoneBody = {
    width: PHONE_BODY.width * scale,
    height: PHONE_BODY.height * scale,
    padding: PHONE_BEZEL * scale,
    borderRadius: `${3 * scale}rem`,
  }

  return (
    <div ref={roomRef} data-slot="page-preview-frame" className={cn('relative min-h-0 min-w-0', className)}>
      {/* Left to right, since the page is scaled from its top left corner. */}
      <div
        dir="ltr"
        style={isPhone ? phoneBody : undefined}
        className={cn(
          'absolute inset-0 mx-auto flex flex-col overflow-hidden',
          isPhone && 'bg-ink shadow-overlay',
          device === 'desktop' && 'rounded-xl bg-surface shadow-overlay',
        )}
      >
        {device === 'desktop' && (
          <div aria-hidden style={{ height: WINDOW_BAR }} className="flex shrink-0 items-center gap-1.5 border-b px-3">
            {[1, 2, 3].map((dot) => (
              <span key={dot} className="size-2 rounded-full bg-line-strong/50" />
            ))}
          </div>
        )}
        <div
          style={{ borderRadius: isPhone ? `${2.4 * scale}rem` : undefined }}
          className="relative isolate flex-1 overflow-clip bg-surface"
        >
          {link.previewUrl && link.frameKey && (
            <iframe
              key={link.frameKey}
              ref={frameRef}
              src={link.previewUrl}
              title={PREVIEW_COPY.frame}
              style={device === 'fill' ? undefined : { ...page, scale }}
              className="absolute start-0 top-0 size-full max-w-none origin-top-left"
            />
          )}
          <PreviewCover
            isReady={isReady}
            failure={error ?? (hasTimedOut ? PREVIEW_COPY.timedOut : null)}
            onReload={onReload}
          />
        </div>
      </div>
    </div>
  )
}
