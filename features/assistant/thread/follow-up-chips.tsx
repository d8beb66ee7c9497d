/*
 * Shows a row of suggestion chips that scrolls sideways, or three placeholders while they load.
 * Each chip brings its own key, label and handler, and the shared press hook marks one key as lit.
 */
import { HeadsetIcon } from 'lucide-react'
import { useLitPress } from '@/core/use-lit-press'
import { Button } from '@/kit/actions/button'
import { Skeleton } from '@/kit/feedback/skeleton'
import { cn } from '@/kit/foundation/cn'
import type { ThreadChip } from './thread-chips'
import { THREAD_COPY } from './thread-copy'

interface FollowUpChipsProps {
  chips: ThreadChip[]
  loading: boolean
  disabled: boolean
}

export function FollowUpChips({ chips, loading, disabled }: FollowUpChipsProps) {
  // The lit chip is found by key, so keys must be unique within the row.
  const [litKey, press] = useLitPress()
  if (loading) {
    return (
      <div className="flex shrink-0 gap-2 px-4 py-1 *:h-9 *:rounded-full">
        <Skeleton className="w-40" />
        <Skeleton className="w-28" />
        <Skeleton className="w-32" />
      </div>
    )
  }
  // Disabling the fieldset disables the buttons inside it. The minus sign suits a right-to-left
  // row: a wheel step of deltaY 100 scrolls by left -100, towards the chips further on.
  return (
    <fieldset
      aria-label={THREAD_COPY.suggestions}
      disabled={disabled}
      // A mouse has no sideways wheel, and the scrollbar is hidden.
      onWheel={({ currentTarget, deltaY }) => currentTarget.scrollBy({ left: -deltaY })}
      className="no-scrollbar flex min-w-0 shrink-0 scroll-px-4 gap-2 overflow-x-auto overscroll-x-contain px-4 py-1"
    >
      {chips.map(({ key, label, support, onPress }) => (
        <Button
          key={key}
          type="button"
          variant="outline"
          size="sm"
          onClick={() => press(key, onPress)}
          className={cn('animate-fade-in font-medium', key === litKey && 'bg-sunken')}
        >
          {support && <HeadsetIcon aria-hidden data-icon="inline-start" />}
          {label}
        </Button>
      ))}
    </fieldset>
  )
}
