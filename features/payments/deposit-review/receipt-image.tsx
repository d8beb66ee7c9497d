/*
 * Fetches the receipt's photo and shows it small within the page, with a full-screen view on a
 * tap. ReceiptImage draws one of three states, and only the ready one mounts Picture, which owns
 * the open state of the dialog. An image that fails to display in either size is reported back up
 * through onBroken.
 */
import { ImageOff } from 'lucide-react'
import { useState } from 'react'
import { useFetchedImage } from '@/core/use-fetched-image'
import { Button } from '@/kit/actions/button'
import { ErrorState } from '@/kit/feedback/error-state'
import { Dialog, DialogContent } from '@/kit/overlays/dialog'
import { OVERLAY_COPY } from '@/kit/overlays/overlay-copy'
import { useDrawerBackHandler } from '@/kit/overlays/use-drawer-back-handler'
import { depositsApi } from '../deposits-api'
import { RECEIPT_IMAGE_COPY as COPY } from './review-copy'
import { ReceiptSkeleton } from './review-notices'

interface ReceiptImageProps {
  workspaceId: string
  depositId: string
  proofId: string
}

/**
 * The 45dvh in the minimum height matches the limit on the small photo in Picture, so change both
 * together. The first child stretches, which lets the skeleton or the error fill the same room.
 */
export function ReceiptImage({ workspaceId, depositId, proofId }: ReceiptImageProps) {
  // The ids are handed on as arguments to getProofFileBlob, so their order must match its own:
  // workspace, deposit, receipt.
  const { image, retry, markBroken } = useFetchedImage(depositsApi.getProofFileBlob, workspaceId, depositId, proofId)
  return (
    // The same room in every state, or the tick below would move from under the finger as the photo comes.
    <div className="flex min-h-[calc(45dvh+3.375rem)] flex-col gap-2 *:first:flex-1">
      {image.status === 'ready' && <Picture url={image.url} onBroken={markBroken} />}
      {image.status === 'loading' && <ReceiptSkeleton />}
      {image.status === 'failed' && <ErrorState icon={<ImageOff />} title={COPY.failed} onRetry={retry} />}
    </div>
  )
}

function Picture({ url, onBroken }: { url: string; onBroken: () => void }) {
  const [open, setOpen] = useState(false)
  // The back handler and the dialog share one state, so closing through either keeps both in step.
  useDrawerBackHandler({ open, onOpenChange: setOpen })
  // The close button has no handler of its own: its click bubbles to DialogContent, which closes
  // on a click anywhere inside. Stopping that bubbling would leave the button dead. The buttons
  // are type="button" because this is drawn inside the review form, which a plain button would
  // submit.
  return (
    <>
      <button
        type="button"
        aria-label={COPY.open}
        aria-haspopup="dialog"
        className="grid cursor-zoom-in place-items-center rounded-card bg-sunken p-3"
        onClick={() => setOpen(true)}
      >
        {/* Low enough for the amount and its tick to be in sight beneath it. */}
        <img src={url} alt={COPY.name} className="max-h-[45dvh] rounded-lg object-contain" onError={onBroken} />
      </button>
      <p className="text-center text-caption text-ink-2">{COPY.hint}</p>
      <Dialog open={open} onOpenChange={setOpen}>
        <DialogContent
          aria-label={COPY.name}
          showCloseButton={false}
          className="h-dvh max-h-none w-full cursor-zoom-out overflow-hidden rounded-none bg-black/90 p-0 shadow-none sm:max-w-none"
          onClick={() => setOpen(false)}
        >
          <img src={url} alt={COPY.name} className="size-full object-contain" onError={onBroken} />
          <Button
            type="button"
            variant="neutral"
            size="sm"
            className="absolute! end-4 top-[calc(env(safe-area-inset-top)+1rem)]"
          >
            {OVERLAY_COPY.close}
          </Button>
        </DialogContent>
      </Dialog>
    </>
  )
}
