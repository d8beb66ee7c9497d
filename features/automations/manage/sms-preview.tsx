/*
 * Draws an SMS text as a bubble with a line of details below it, or a skeleton of the same shape
 * while the text is being read.
 */
import { Skeleton } from '@/kit/feedback/skeleton'
import type { AutomationPreview } from '../automation'
import { formatPreviewMeta } from '../automation-display'

/**
 * `whitespace-pre-wrap` keeps the line breaks of the message, and `wrap-anywhere` lets a long
 * unbroken string such as a link wrap instead of overflowing.
 */
export function SmsBubble({ text }: { text: string }) {
  return (
    <p
      data-slot="sms-bubble"
      dir="rtl"
      className="wrap-anywhere w-fit max-w-sm whitespace-pre-wrap rounded-card rounded-ss-sm bg-identity-soft px-4 py-3 text-start text-body text-ink"
    >
      {text}
    </p>
  )
}

/**
 * Hidden from screen readers, because the section around it already reports loading through
 * `aria-busy`.
 */
export function SmsBubbleSkeleton() {
  return (
    <div aria-hidden className="flex flex-col gap-3">
      <Skeleton className="h-25 max-w-sm rounded-card rounded-ss-sm" />
      <Skeleton className="mb-1 h-3.5 w-28" />
    </div>
  )
}

interface SmsPreviewProps {
  caption: string
  preview: AutomationPreview | null
  isLoading: boolean
  withMonthlyEstimate?: boolean
}

/** The message as it will arrive, with its cost. A preview that could not be read leaves no trace. */
export function SmsPreview({ caption, preview, isLoading, withMonthlyEstimate = false }: SmsPreviewProps) {
  // Without this, a failed read would leave a caption above an endless skeleton, since the branch
  // below tests only `preview`.
  if (!preview && !isLoading) return null
  return (
    <section aria-label={caption} aria-busy={isLoading} className="flex flex-col gap-2">
      <p className="font-semibold text-caption text-ink-2">{caption}</p>
      {preview ? (
        <>
          <SmsBubble text={preview.text} />
          <p className="text-caption text-ink-2">{formatPreviewMeta(preview, withMonthlyEstimate)}</p>
        </>
      ) : (
        <SmsBubbleSkeleton />
      )}
    </section>
  )
}
