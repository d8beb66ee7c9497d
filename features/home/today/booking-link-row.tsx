/*
 * Renders the row for a workspace's public link in one of four states: the usable link with copy
 * and send buttons, a skeleton, a failed read with a retry, or a dashed pill for a page that is
 * not open. LinkState picks the state from the page read and from isOpen, which the parent
 * decides. OpenLink tracks each action before carrying it out, and gets the send dialog through
 * useOverlayOnDemand, so the dialog's code stays out of this module.
 */
import { Copy, Globe, Send } from 'lucide-react'
import { publicPageUrl } from '@/features/public-page/public-page-url'
import type { useWorkspaceOnline } from '@/features/public-page/use-workspace-online'
import { Button } from '@/kit/actions/button'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Skeleton } from '@/kit/feedback/skeleton'
import { cn } from '@/kit/foundation/cn'
import { useOverlayOnDemand } from '@/shell/base/use-overlay-on-demand'
import { trackHomeEvent } from '../track-home-event'
import { COPY_LINK_COPY, copyLink } from './copy-link'

const LINK_COPY = {
  send: 'ارسال لینک',
  notOpenYet: '· هنوز باز نیست',
  noPage: 'صفحهٔ اختصاصی هنوز باز نیست',
  failed: 'لینک صفحه خوانده نشد.',
}

const PILL =
  'flex h-11 min-w-0 flex-1 items-center gap-2 rounded-full px-4 text-body-sm large-text:h-auto large-text:min-h-11 large-text:basis-full'
const MUTED_PILL = cn(PILL, 'border border-line-control border-dashed')

/**
 * Kept at module level, so the hook receives the same function at each render. The dialog is a
 * named export, hence the step that picks it out of the module.
 */
const loadDialog = () => import('./booking-link-dialog').then((code) => code.BookingLinkDialog)

/**
 * Leaves out the scheme, query and hash. The url has to be absolute, as new URL throws on a
 * relative one.
 */
function ShortLink({ url }: { url: string }) {
  const { hostname, pathname } = new URL(url)
  return (
    <span dir="ltr" className="truncate">
      {hostname + pathname}
    </span>
  )
}

function OpenLink({ url }: { url: string }) {
  const { Overlay: Dialog, overlayProps, triggerProps } = useOverlayOnDemand(loadDialog)

  function copy() {
    trackHomeEvent('link_copy')
    void copyLink(url)
  }

  // Passed after the triggerProps spread, it replaces the onClick in there, so it has to call that
  // handler itself.
  function send() {
    trackHomeEvent('link_send')
    void triggerProps.onClick()
  }

  return (
    <>
      <a
        href={url}
        target="_blank"
        rel="noopener noreferrer"
        onClick={() => trackHomeEvent('link_open')}
        className={cn(PILL, 'pressable bg-sunken hover:bg-black/25')}
      >
        <Globe aria-hidden className="size-4 shrink-0" />
        <ShortLink url={url} />
      </a>
      <Button type="button" variant="neutral" size="icon" aria-label={COPY_LINK_COPY.action} onClick={copy}>
        <Copy aria-hidden />
      </Button>
      <Button type="button" variant="neutral" size="icon" aria-label={LINK_COPY.send} {...triggerProps} onClick={send}>
        <Send aria-hidden className="rtl:-scale-x-100" />
      </Button>
      {Dialog && <Dialog url={url} {...overlayProps} />}
    </>
  )
}

interface BookingLinkRowProps {
  /**
   * The whole result of the read, since its loading flag, error and mutate are needed here besides
   * the data.
   */
  page: ReturnType<typeof useWorkspaceOnline>
  isOpen: boolean
}

/**
 * The order of the checks matters. A usable link that is already known stays visible while it is
 * read again or after such a read has failed. The error is shown just when there is no data at
 * all.
 */
function LinkState({ page, isOpen }: BookingLinkRowProps) {
  const url = publicPageUrl(page.data)
  if (url && isOpen) return <OpenLink url={url} />
  if (page.isLoading) return <Skeleton className="h-11 flex-1 rounded-full" />
  if (page.error && page.data === undefined) {
    return (
      <p className={cn(MUTED_PILL, 'justify-between pe-0')}>
        <span className="truncate">{LINK_COPY.failed}</span>
        <Button type="button" variant="text" onClick={() => page.mutate()}>
          {FEEDBACK_COPY.retry}
        </Button>
      </p>
    )
  }
  // Here the page has no url or is not open yet. A known url is shown as plain text, so that it
  // can be read but not followed.
  return (
    <p className={MUTED_PILL}>
      {url && <ShortLink url={url} />}{' '}
      <span className="shrink-0 large-text:shrink">{url ? LINK_COPY.notOpenYet : LINK_COPY.noPage}</span>
    </p>
  )
}

export function BookingLinkRow(props: BookingLinkRowProps) {
  return (
    <div className="flex gap-2 large-text:flex-wrap">
      <LinkState {...props} />
    </div>
  )
}
