/*
 * Lets the user pick images and take them out again, while the images themselves live in the
 * `state` passed in. The visible button opens a hidden file input, whose files go to `state.add`
 * and come back as entries of `state.images`. Once `SUPPORT_MAX_IMAGES` are held, input and button
 * disappear until one is removed.
 */
import { ImagePlus, X } from 'lucide-react'
import { type ChangeEvent, useRef } from 'react'
import { Button } from '@/kit/actions/button'
import { FieldError } from '@/kit/forms/field'
import { ATTACHMENT_ACCEPT } from '../image-attachment'
import { SUPPORT_COPY } from '../support-copy'
import { SUPPORT_MAX_IMAGES } from '../support-limits'
import type { TicketImagesState } from './use-ticket-images'

const PICKER_COPY = { remove: 'حذف عکس' }

interface TicketImagePickerProps {
  /**
   * Comes from `useTicketImages`, and the owner sends the images from this same object.
   */
  state: TicketImagesState
  /**
   * Blocks adding and removing alike, so the images cannot change while a form is being sent.
   */
  disabled?: boolean
  /** The button is an icon alone, without the hint. */
  compact?: boolean
}

/**
 * In the compact form the icon has no text beside it, so the button gets its name from
 * `aria-label`.
 */
export function TicketImagePicker({ state, disabled, compact }: TicketImagePickerProps) {
  const chooser = useRef<HTMLInputElement>(null)

  function addChosen({ currentTarget: input }: ChangeEvent<HTMLInputElement>) {
    // The files are copied into an array before the input is reset, because resetting empties its
    // list. The promise needs no catch, as `add` does not reject.
    void state.add([...(input.files ?? [])])
    // Or choosing the same file again would be no change.
    input.value = ''
  }

  // Images have no id, so the position serves as key and is also what `remove` expects. That works
  // because the entries keep no state of their own.
  return (
    <div data-slot="ticket-image-picker" className="flex min-w-0 flex-col gap-2">
      <div className="flex flex-wrap items-center gap-3">
        {state.images.map(({ thumbnailDataUrl, sourceName }, index) => (
          <div key={index} className="relative">
            <img src={thumbnailDataUrl} alt={sourceName} className="size-16 rounded-lg border object-cover" />
            <Button
              type="button"
              variant="photo"
              size="icon-xs"
              aria-label={PICKER_COPY.remove}
              disabled={disabled}
              onClick={() => state.remove(index)}
              className="absolute -end-2 -top-2 after:absolute after:-inset-[9px]"
            >
              <X />
            </Button>
          </div>
        ))}
        {state.images.length < SUPPORT_MAX_IMAGES && (
          <div className="flex items-center gap-3">
            <input ref={chooser} type="file" accept={ATTACHMENT_ACCEPT} multiple hidden onChange={addChosen} />
            <Button
              type="button"
              variant="neutral"
              size={compact ? 'icon' : 'sm'}
              aria-label={compact ? SUPPORT_COPY.attachImages : undefined}
              disabled={disabled}
              busy={state.isPreparing}
              onClick={() => chooser.current?.click()}
            >
              <ImagePlus />
              {!compact && SUPPORT_COPY.attachImages}
            </Button>
            {!compact && <span className="text-caption text-ink-2">{SUPPORT_COPY.attachHint}</span>}
          </div>
        )}
      </div>
      <FieldError>{state.error}</FieldError>
    </div>
  )
}
