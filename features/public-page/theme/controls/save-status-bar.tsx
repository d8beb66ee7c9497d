/*
 * Tells the user whether the page has unpublished changes and how saving them is going. Two
 * separate facts drive it: hasDraft sets the dot, the headline and the discard button, while
 * saveStatus sets the detail beside them. A failed save replaces that detail with a retry button.
 * Retry and discard are both disabled while isBusy is set.
 */
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import { SAVE_COPY, THEME_COPY } from '../theme-copy'
import type { ThemeSaveStatus } from '../theme-editor-session'

interface SaveStatusBarProps {
  saveStatus: ThemeSaveStatus
  hasDraft: boolean
  publishedName?: string
  isBusy: boolean
  onRetrySave: () => void
  onDiscardRequest: () => void
}

/**
 * Running or waiting saves come first, so an existing draft is not called saved while a newer
 * change is still on its way. The error status does not reach this function, because the bar shows
 * the failure instead.
 */
function detailOf({ saveStatus, hasDraft, publishedName }: SaveStatusBarProps) {
  if (saveStatus === 'pending' || saveStatus === 'saving') return SAVE_COPY.saving
  return hasDraft ? SAVE_COPY.saved : SAVE_COPY.live(publishedName)
}

export function SaveStatusBar(props: SaveStatusBarProps) {
  const { saveStatus, hasDraft, isBusy, onRetrySave, onDiscardRequest } = props
  return (
    <div data-slot="save-status-bar" className="flex h-11 items-center gap-2">
      <span aria-hidden className={cn('size-2 shrink-0 rounded-full', hasDraft ? 'bg-warning' : 'bg-success')} />
      {/* On a phone the failure and its retry do not fit beside the headline, and must not be cut off. */}
      <p role="status" className="flex min-w-0 flex-1 flex-wrap items-baseline gap-x-2 text-caption">
        <span className="font-semibold">{hasDraft ? SAVE_COPY.unpublished : SAVE_COPY.unchanged}</span>
        {saveStatus === 'error' ? (
          <span className="whitespace-nowrap text-danger">
            {SAVE_COPY.failed}{' '}
            <button
              type="button"
              className="touch-target underline underline-offset-4 disabled:opacity-45"
              // The look that is being published would be stored once more as a draft.
              disabled={isBusy}
              onClick={onRetrySave}
            >
              {THEME_COPY.retry}
            </button>
          </span>
        ) : (
          <span className="min-w-0 flex-1 truncate text-ink-2">{detailOf(props)}</span>
        )}
      </p>
      {hasDraft && (
        <Button variant="text" size="sm" className="-me-2 px-3" disabled={isBusy} onClick={onDiscardRequest}>
          {SAVE_COPY.discard}
        </Button>
      )}
    </div>
  )
}
