/*
 * Lets the user drag and zoom a picture behind a frame of fixed ratio, then hands back the framed
 * part as a Blob. The cropper and the range input share one zoom state, and the cropper reports
 * the framed area in pixels. Confirming loads the source again, draws that area and encodes it.
 * The caller owns the open state and hears of success and of cancelling by separate callbacks.
 */
import { ZoomInIcon, ZoomOutIcon } from 'lucide-react'
import { useState } from 'react'
import Cropper from 'react-easy-crop'
import { drawPicture, encodeCanvas, loadPicture, type PictureArea, type PictureType } from '@/core/picture-canvas'
import { Button } from '@/kit/actions/button'
import { toast } from '@/kit/feedback/toast'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { CHECKERBOARD } from './checkerboard'
import { CROP_COPY, PICTURE_COPY } from './picture-copy'

/**
 * Shared by the cropper and the range input, so that both stop at the same zoom.
 */
const MAX_ZOOM = 3
/** High, since the crop is compressed afterwards. */
const QUALITY = 0.95

export interface ImageCropDialogProps {
  open: boolean
  /** Hears of the closing after a crop as well as after a cancel. */
  onOpenChange: (open: boolean) => void
  /**
   * Loaded a second time on confirming, so an object URL must stay valid until the crop has been
   * encoded.
   */
  imageSrc: string
  /** Width to height. */
  aspectRatio: number
  /**
   * Also picks the ground behind the picture: a checkerboard for PNG, plain white otherwise.
   */
  outputType?: PictureType
  /** Of the longer side, in pixels. */
  maxOutputSize?: number
  /**
   * Called after onOpenChange(false), and not at all when the crop fails.
   */
  onCropComplete: (image: Blob) => void
  onCancel: () => void
}

/**
 * Left to its defaults it gives a JPEG with no limit on its size, as a maximum of infinity never
 * binds.
 */
export function ImageCropDialog({
  open,
  onOpenChange,
  imageSrc,
  aspectRatio,
  outputType: type = 'image/jpeg',
  maxOutputSize: maxSide = Number.POSITIVE_INFINITY,
  onCropComplete,
  onCancel,
}: ImageCropDialogProps) {
  // Position, zoom and area start afresh only on a new mount, so a caller showing another picture
  // should give the dialog a new key.
  const [position, setPosition] = useState({ x: 0, y: 0 })
  const [zoom, setZoom] = useState(1)
  // Undefined until the cropper first reports an area; the confirm button is disabled until then.
  const [area, setArea] = useState<PictureArea>()
  const [cropping, setCropping] = useState(false)

  function cancel() {
    // Serves the dialog's own closing as well as the cancel button. A crop under way can't be
    // abandoned, or its result would still arrive after the caller was told of a cancel.
    if (!open || cropping) return
    onOpenChange(false)
    onCancel()
  }

  async function crop() {
    if (!open) return
    setCropping(true)
    try {
      // The area is in pixels of the source picture, not of the screen, so the output keeps the
      // source's detail up to maxSide.
      const image = await encodeCanvas(drawPicture(await loadPicture(imageSrc), { maxSide, type, area }), type, QUALITY)
      // Closing waits for the encoding. If a step before this fails, the dialog stays open with
      // its frame as it was, and the user can press again.
      onOpenChange(false)
      onCropComplete(image)
    } catch {
      toast.error(PICTURE_COPY.notCropped)
    } finally {
      setCropping(false)
    }
  }

  return (
    <ResponsiveDialog open={open} onOpenChange={cancel} dismissible={!cropping}>
      {/* The cropper measures its box at once, and would take a dialog that is still growing for the whole. */}
      <ResponsiveDialogContent className="data-starting-style:scale-100">
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{CROP_COPY.title}</ResponsiveDialogTitle>
          <ResponsiveDialogDescription>{CROP_COPY.hint}</ResponsiveDialogDescription>
        </ResponsiveDialogHeader>
        <div dir="ltr" data-base-ui-swipe-ignore>
          <div className="relative h-[min(46dvh,24rem)] min-h-48 overflow-hidden rounded-xl bg-sunken">
            <Cropper
              image={imageSrc}
              aspect={aspectRatio}
              crop={position}
              zoom={zoom}
              maxZoom={MAX_ZOOM}
              keyboardStep={8}
              onCropChange={setPosition}
              onZoomChange={setZoom}
              onCropAreaChange={(_, pixels) => setArea(pixels)}
              classes={{
                mediaClassName: type === 'image/png' ? CHECKERBOARD : 'bg-white',
                cropAreaClassName: 'focus-inset',
              }}
              cropperProps={{ role: 'group', 'aria-label': CROP_COPY.frame }}
            />
          </div>
          <div className="icons-5 mt-2 flex items-center gap-3 px-1 text-ink-2">
            <ZoomOutIcon />
            <input
              type="range"
              aria-label={CROP_COPY.zoom}
              min={1}
              max={MAX_ZOOM}
              step={0.05}
              value={zoom}
              onChange={({ target }) => setZoom(target.valueAsNumber)}
              className="h-11 min-w-0 flex-1 accent-action"
            />
            <ZoomInIcon />
          </div>
        </div>
        <ResponsiveDialogFooter className="flex-row pt-2 large-text:flex-col max-md:*:flex-1">
          <Button type="button" busy={cropping} disabled={!area} onClick={crop}>
            {CROP_COPY.confirm}
          </Button>
          <Button type="button" variant="neutral" disabled={cropping} onClick={cancel}>
            {CROP_COPY.cancel}
          </Button>
        </ResponsiveDialogFooter>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
