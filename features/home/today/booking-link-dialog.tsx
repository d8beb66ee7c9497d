/*
 * Shows a link as a QR code and as text, with one button to share it and one to copy it. The code
 * is drawn in the browser and handed to an img as an SVG data URL. QrCode holds the state of the
 * drawing, while the dialog itself keeps none and takes url and the open state from its parent.
 * Sharing that fails for a reason other than a cancel ends in the same copyLink that the second
 * button calls.
 */
import { Copy, Share2 } from 'lucide-react'
import { useEffect, useState } from 'react'
import { Button } from '@/kit/actions/button'
import { Spinner } from '@/kit/feedback/spinner'
import { toast } from '@/kit/feedback/toast'
import {
  ResponsiveDialog,
  ResponsiveDialogBody,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import type { OverlayProps } from '@/shell/base/use-overlay-on-demand'
import { COPY_LINK_COPY, copyLink } from './copy-link'

const DIALOG_COPY = {
  title: 'ارسال برای مشتری',
  description: 'مشتری می‌تواند این کد را اسکن کند یا لینک را از شما بگیرد.',
  code: 'کد QR لینک نوبت‌دهی',
  codeFailed: 'کد QR ساخته نشد.',
  noCode: 'کد QR در دسترس نیست',
  share: 'اشتراک‌گذاری',
  shared: { title: 'لینک نوبت‌دهی', text: 'از این لینک برای ثبت نوبت استفاده کنید.' },
}

const CODE_SIZE = 240

/**
 * The import stands inside the function so that the QR library is fetched when a code is first
 * drawn. A failed import and a failed render both reject this promise, and QrCode handles them in
 * one place.
 */
async function drawCode(url: string) {
  const { renderSVG } = await import('uqr')
  // The colours contain "#", which would begin a fragment inside a data URL, so the SVG has to be
  // percent-encoded below.
  const svg = renderSVG(url, { ecc: 'M', border: 2, blackColor: '#0a0a0a', whiteColor: '#ffffff' })
  // Smoothed edges would leave a pale grid between the squares.
  return `data:image/svg+xml,${encodeURIComponent(svg.replace('<svg', '<svg shape-rendering="crispEdges"'))}`
}

/** Mounted only while the dialog is, so the code is drawn anew at each opening. */
function QrCode({ url }: { url: string }) {
  // undefined while the code is being drawn, null once that has failed, otherwise the data URL.
  // The three lines in the markup match these states.
  const [image, setImage] = useState<string | null>()

  useEffect(() => {
    // The cleanup turns this off, so a drawing that ends after closing, or after a change of url,
    // neither sets the image nor raises a toast.
    let isWanted = true
    drawCode(url).then(
      (drawn) => isWanted && setImage(drawn),
      () => {
        if (!isWanted) return
        setImage(null)
        toast.error(DIALOG_COPY.codeFailed)
      },
    )
    return () => {
      isWanted = false
    }
  }, [url])

  return (
    <div className="light grid size-[256px] shrink-0 place-items-center overflow-hidden rounded-card bg-white text-body-sm text-ink-2 shadow-card">
      {image === undefined && <Spinner />}
      {image === null && DIALOG_COPY.noCode}
      {image && <img src={image} alt={DIALOG_COPY.code} width={CODE_SIZE} height={CODE_SIZE} />}
    </div>
  )
}

/**
 * Closing the share sheet rejects with AbortError, which calls for no answer. Other failures copy
 * the link instead, including the TypeError thrown where the browser has no navigator.share.
 */
async function share(url: string) {
  try {
    await navigator.share({ ...DIALOG_COPY.shared, url })
  } catch (error) {
    if ((error as Error | null)?.name !== 'AbortError') await copyLink(url)
  }
}

/**
 * QrCode is keyed by url, so a new link mounts it afresh and shows the spinner, not the code of
 * the previous link.
 */
export function BookingLinkDialog({ url, open, onOpenChange }: OverlayProps & { url: string }) {
  return (
    <ResponsiveDialog open={open} onOpenChange={onOpenChange}>
      <ResponsiveDialogContent className="md:max-w-md">
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{DIALOG_COPY.title}</ResponsiveDialogTitle>
          <ResponsiveDialogDescription>{DIALOG_COPY.description}</ResponsiveDialogDescription>
        </ResponsiveDialogHeader>
        <ResponsiveDialogBody className="flex flex-col items-center gap-3">
          <QrCode key={url} url={url} />
          <p dir="ltr" className="max-w-full truncate font-mono text-ink-2 text-xs">
            {url}
          </p>
        </ResponsiveDialogBody>
        <ResponsiveDialogFooter>
          <Button type="button" onClick={() => share(url)}>
            <Share2 aria-hidden data-icon="inline-start" />
            {DIALOG_COPY.share}
          </Button>
          <Button type="button" variant="outline" onClick={() => copyLink(url)}>
            <Copy aria-hidden data-icon="inline-start" />
            {COPY_LINK_COPY.action}
          </Button>
        </ResponsiveDialogFooter>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
