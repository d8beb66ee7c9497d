/*
 * Reports whether a booking page can take bookings, and what is left to do. The bookable flag sets
 * the icon and the heading, while the link block and the task list depend only on their own data,
 * so a ready page can still list tasks. The link block draws its QR code in the browser from the
 * same address that it shows, copies and opens.
 */
import { CheckIcon, ChevronLeftIcon, CircleCheckIcon, CopyIcon, ListChecksIcon } from 'lucide-react'
import { Link } from '@/core/router'
import { useRead } from '@/core/use-read'
import { Button } from '@/kit/actions/button'
import { Spinner } from '@/kit/feedback/spinner'
import { cn } from '@/kit/foundation/cn'
import type { SetupCheckItem, SetupCheckPart } from '../../model/message-parts'
import { NewTabLink } from '../new-tab-link'
import { CARD_COPY } from '../thread-copy'
import { PartCard } from './part-card'
import { useCopyFeedback } from './use-copy-feedback'

/**
 * Gives the image its own square size; the classes then scale it to the box around it.
 */
const QR_SIZE = 200

/**
 * Takes off a leading http or https scheme and nothing else, so a path stays in view. It is for
 * display and the image's label; copying, opening and the QR code keep the full address.
 */
const linkHost = (address: string) => address.replace(/^https?:\/\//, '')

/** Black on white in both themes: cameras read an inverted code badly. */
async function drawQrCode(address: string) {
  // Imported on demand, so the QR library is loaded only once a card has a link to draw.
  const { renderSVG } = await import('uqr')
  // The drawing has to be encoded before it goes into the data address: a bare # from the colours
  // would start a fragment there and cut the image off.
  const drawing = renderSVG(address, { ecc: 'M', border: 1, blackColor: '#0a0a0a', whiteColor: '#ffffff' })
  return `data:image/svg+xml,${encodeURIComponent(drawing)}`
}

/**
 * The count of blockers is shown only while the page is not bookable and the count is above zero;
 * otherwise the heading stands alone.
 */
export function SetupCheckCard({ check: { bookable, blockers, pageUrl, remaining } }: { check: SetupCheckPart }) {
  const Icon = bookable ? CircleCheckIcon : ListChecksIcon
  return (
    <PartCard aria-label={CARD_COPY.setupCheck} className="gap-4">
      <div className="flex gap-2">
        <Icon aria-hidden className={cn('mt-0.5', bookable ? 'text-success' : 'text-warning')} />
        <div>
          <h2 className="font-bold">{bookable ? CARD_COPY.pageReady : CARD_COPY.pageNotReady}</h2>
          {!bookable && blockers > 0 && <p className="text-body-sm text-ink-2">{CARD_COPY.blockers(blockers)}</p>}
        </div>
      </div>
      {pageUrl && <BookingLink address={pageUrl} />}
      {remaining.length > 0 && (
        <div className="-mb-2">
          <p className="text-caption text-ink-2">{CARD_COPY.remaining}</p>
          <ul className="divide-y">
            {remaining.map((task) => (
              <RemainingTask key={task.key} task={task} />
            ))}
          </ul>
        </div>
      )}
    </PartCard>
  )
}

/**
 * The box keeps its size through waiting, failure and success, so the link beside it does not jump
 * when the code arrives.
 */
function QrCode({ address }: { address: string }) {
  // The drawing function lives at module level and takes the address as its argument, so it is the
  // same function on every render. A failed import or drawing rejects its promise.
  const { status, data: image } = useRead(drawQrCode, address)
  return (
    <div className="grid size-28 shrink-0 place-items-center overflow-hidden rounded-lg bg-sunken text-center text-caption text-ink-2">
      {status === 'loading' && <Spinner aria-label={CARD_COPY.qrWaiting} />}
      {status === 'failed' && CARD_COPY.qrFailed}
      {image && (
        <img
          src={image}
          alt={CARD_COPY.qrOf(linkHost(address))}
          width={QR_SIZE}
          height={QR_SIZE}
          className="size-full bg-white p-1"
        />
      )}
    </div>
  )
}

/**
 * The address is cut off when it runs out of room, so its title holds it in full, scheme included.
 * The copy button's own text is the live region that tells the outcome.
 */
function BookingLink({ address }: { address: string }) {
  const { state, copy } = useCopyFeedback(address)
  return (
    <div className="flex flex-col gap-3">
      <div className="flex items-center gap-4">
        <QrCode address={address} />
        <div className="min-w-0">
          <p className="text-caption text-ink-2">{CARD_COPY.bookingLink}</p>
          <p dir="ltr" title={address} className="truncate font-medium text-body-sm">
            {linkHost(address)}
          </p>
        </div>
      </div>
      <div className="grid grid-cols-2 gap-2">
        <Button type="button" variant="neutral" onClick={copy}>
          {state === 'copied' ? <CheckIcon aria-hidden /> : <CopyIcon aria-hidden />}
          <span aria-live="polite">{CARD_COPY.copyLink[state]}</span>
        </Button>
        <Button asChild variant="neutral">
          <NewTabLink href={address}>{CARD_COPY.viewPage}</NewTabLink>
        </Button>
      </div>
    </div>
  )
}

/**
 * The whole row is the link. The action is left out when it says the same as the title, so the row
 * does not repeat itself. A blocker gets a dot in the warning colour, any other kind a neutral
 * one.
 */
function RemainingTask({ task: { titleFa, actionFa, path, kind } }: { task: SetupCheckItem }) {
  return (
    <li>
      <Link href={path} className="group/task flex min-h-11 items-center gap-2 py-2 text-body-sm">
        <span className={cn('size-2 shrink-0 rounded-full', kind === 'blocker' ? 'bg-warning' : 'bg-line-strong')} />
        <span className="min-w-0 flex-1 font-medium underline-offset-4 group-hover/task:underline">{titleFa}</span>
        {actionFa !== titleFa && <span className="text-caption text-ink-2">{actionFa}</span>}
        <ChevronLeftIcon aria-hidden className="size-4 text-ink-3" />
      </Link>
    </li>
  )
}
