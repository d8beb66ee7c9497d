/*
 * Lets the owner pick a picture, checks it and uploads it, then submits a fixed sentence as the
 * owner's message. A visible button opens the hidden file input, whose pick goes to `upload`.
 * Refused files and failed uploads share the one `failure` text above the buttons. The "later"
 * button submits its own label through the same `onSubmit`, without uploading.
 */
import { CircleAlertIcon, ImagePlusIcon } from 'lucide-react'
import { useEffect, useId, useRef, useState } from 'react'
import { latest } from '@/core/latest'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { Alert } from '@/kit/feedback/alert'
import { HiddenFileInput } from '@/kit/forms/hidden-file-input'
import { useSave } from '@/shell/base/use-save'
import type { PhotoRequestPart } from '../model/photo-request'
import { DockFrame, DockHeading, useDockFocus } from './dock-frame'
import {
  PHOTO_ALLOWED_TYPES,
  PHOTO_COPY,
  PHOTO_DONE_TEXT,
  PHOTO_LATER_TEXT,
  PHOTO_PURPOSE_LABEL,
  photoFailureText,
  photoFileProblem,
} from './photo-rules'
import { uploadRequestedPhoto } from './upload-requested-photo'

interface PhotoDockProps {
  part: PhotoRequestPart
  disabled?: boolean
  autoFocus?: boolean
  /** Gets the text that is sent as the owner's message. */
  onSubmit: (text: string) => void
  className?: string
}

/** Uploads the picture that the assistant asked for to the public page, and then says so. */
export function PhotoDock({ part, disabled = false, autoFocus = false, onSubmit, className }: PhotoDockProps) {
  const { purpose } = part
  // May be missing; until it is there, the choose button stays disabled.
  const workspaceId = useWorkspaceId()
  const headingId = useId()
  const dock = useRef<HTMLElement>(null)
  const picker = useRef<HTMLInputElement>(null)
  // React calls `latest` once, on the first render, so the same tracker lasts as long as the dock.
  // Calling it in the render body would make a new one each time and lose track of the running
  // upload.
  const [uploads] = useState(latest)
  const { busy: uploading, failure, setFailure, save } = useSave({ failureText: photoFailureText })
  // The default selector takes the first enabled button of the dock, which is normally the one
  // that chooses a file.
  useDockFocus(dock, autoFocus || null)

  // An upload may outlast its dock, and its message must not land in the conversation that is open by then.
  useEffect(() => uploads.cancel, [uploads])

  function upload(file: File) {
    if (!workspaceId) return
    // The file is checked before anything is started, so a refused one never reaches the network
    // and shows its reason at once.
    const refusal = photoFileProblem(purpose, file)
    if (refusal) return setFailure(refusal)
    // Must be taken before the upload starts and asked after it ends; that is how the callback
    // learns that the dock has gone in the meantime.
    const isAwaited = uploads.begin()
    void save(async () => {
      await uploadRequestedPhoto(workspaceId, purpose, file)
      // Only the message depends on the dock still being there. An upload that finishes after it
      // has left stays done, but is not announced.
      if (isAwaited()) onSubmit(PHOTO_DONE_TEXT[purpose])
    })
  }

  return (
    <DockFrame ref={dock} aria-labelledby={headingId} className={className}>
      <DockHeading id={headingId} caption={PHOTO_PURPOSE_LABEL[purpose]}>
        {part.promptFa}
      </DockHeading>
      {failure && (
        <Alert variant="destructive">
          <CircleAlertIcon />
          <p>{failure}</p>
        </Alert>
      )}
      <HiddenFileInput ref={picker} hidden accept={PHOTO_ALLOWED_TYPES[purpose].join(',')} onPick={upload} />
      <div className="flex gap-2">
        <Button
          type="button"
          className="flex-1"
          busy={uploading}
          disabled={disabled || !workspaceId}
          onClick={() => picker.current?.click()}
        >
          {!uploading && <ImagePlusIcon data-icon="inline-start" />}
          {uploading ? PHOTO_COPY.uploading : PHOTO_COPY.choose}
        </Button>
        <Button
          type="button"
          variant="text"
          disabled={disabled || uploading}
          onClick={() => onSubmit(PHOTO_LATER_TEXT)}
        >
          {PHOTO_LATER_TEXT}
        </Button>
      </div>
    </DockFrame>
  )
}
