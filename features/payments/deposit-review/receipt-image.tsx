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

export function ReceiptImage({ workspaceId, depositId, proofId }: ReceiptImageProps) {
  const { image, retry, markBroken } = useFetchedImage(depositsApi.getProofFileBlob, workspaceId, depositId, proofId)
  if (image.status === 'ready') return <Picture url={image.url} onBroken={markBroken} />
  if (image.status === 'loading') return <ReceiptSkeleton />
  return <ErrorState icon={<ImageOff />} title={COPY.failed} className="min-h-80" onRetry={retry} />
}

function Picture({ url, onBroken }: { url: string; onBroken: () => void }) {
  const [open, setOpen] = useState(false)
  useDrawerBackHandler({ open, onOpenChange: setOpen })
  return (
    <div className="flex flex-col gap-2">
      <button
        type="button"
        aria-label={COPY.open}
        aria-haspopup="dialog"
        className="cursor-zoom-in rounded-card bg-sunken p-3"
        onClick={() => setOpen(true)}
      >
        {/* Low enough for the amount and its tick to be in sight beneath it. */}
        <img src={url} alt={COPY.name} className="mx-auto max-h-[45dvh] rounded-lg object-contain" onError={onBroken} />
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
    </div>
  )
}
