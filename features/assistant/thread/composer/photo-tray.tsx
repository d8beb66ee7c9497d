/*
 * Draws the state of the composer's photo above the field: a spinner while the file is prepared,
 * then the thumbnail with its size and a remove button, or an error line. It keeps no state: the
 * photo comes in as a prop, and removal is passed up through `onRemove`. The outer element is
 * drawn even for an empty photo, so later changes happen inside an existing live region.
 */
import { CircleAlertIcon, XIcon } from 'lucide-react'
import { formatAttachmentSize } from '@/features/support/image-attachment'
import { Button } from '@/kit/actions/button'
import { Spinner } from '@/kit/feedback/spinner'
import { COMPOSER_COPY } from '../thread-copy'
import type { ComposerPhoto } from './use-composer-photo'

/** Always there, though often empty: a live region that arrives with its text is not read out. */
export function PhotoTray({ photo, onRemove }: { photo: ComposerPhoto; onRemove: () => void }) {
  // An attachment wins over `preparing`: with both set, the thumbnail is drawn and no spinner. The
  // error is tested separately, but useComposerPhoto replaces the whole object at each step, so
  // there a failure takes the spinner's place.
  const { attachment, preparing, error } = photo
  return (
    <div aria-live="polite" className="*:mb-2">
      {(attachment || preparing) && (
        <div className="flex animate-fade-in items-center gap-3 rounded-xl bg-sunken p-2">
          <div className="grid size-11 shrink-0 place-items-center overflow-hidden rounded-md bg-surface">
            {attachment ? (
              <img
                src={attachment.thumbnailDataUrl}
                alt={COMPOSER_COPY.photoPreview}
                className="size-11 object-cover"
              />
            ) : (
              <Spinner aria-hidden />
            )}
          </div>
          <div className="min-w-0 flex-1">
            <p className="font-medium text-body-sm">
              {attachment ? COMPOSER_COPY.photoTitle : COMPOSER_COPY.photoPreparing}
            </p>
            {attachment && (
              <p className="text-ink-2 text-micro">{COMPOSER_COPY.photoNote(formatAttachmentSize(attachment.bytes))}</p>
            )}
          </div>
          {attachment && (
            <Button
              type="button"
              variant="text"
              size="icon-sm"
              aria-label={COMPOSER_COPY.removePhoto}
              onClick={onRemove}
            >
              <XIcon aria-hidden />
            </Button>
          )}
        </div>
      )}
      {error && (
        <p className="flex gap-1.5 px-2 text-caption text-danger">
          <CircleAlertIcon aria-hidden className="mt-1 size-3.5" />
          {error}
        </p>
      )}
    </div>
  )
}
