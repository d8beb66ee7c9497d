/*
 * Shows a dialog for one ringing number, looks the caller up and offers the ways on: booking, and
 * for a known customer also the profile and the nearest visits. The lookup ends in one of three
 * ways that are worded differently: a customer, null for a number that is nobody's, or no data
 * because the read failed. Its links share one builder, which closes the dialog before it
 * navigates. The parent hears of the closing only when it is complete.
 */
import { type MouseEvent, useState } from 'react'
import { formatPersianDate, formatPersianTime } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import { Link } from '@/core/router'
import { push } from '@/core/router/history'
import { useRead } from '@/core/use-read'
import { bookCustomerPath, NEW_APPOINTMENT_PATH } from '@/features/calendar/appointment-paths'
import { customerPath } from '@/features/customers/customer'
import type { Order } from '@/features/orders/order'
import { orderPath } from '@/features/orders/order-paths'
import { Button } from '@/kit/actions/button'
import { Skeleton } from '@/kit/feedback/skeleton'
import { formatToman } from '@/kit/format/numbers'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { Avatar } from '@/kit/marks/avatar'
import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { requestLeave, UNGUARDED_LINK } from '@/shell/base/leave-guards'
import { findCaller, type KnownCaller } from './find-caller'

const CALLER_COPY = {
  callFrom: 'تماس از ',
  withheld: 'شمارهٔ ناشناس',
  unrecognised: 'این شماره در مشتری‌ها نیست. با ثبت نوبت، مشتری هم ساخته می‌شود.',
  unread: 'معلوم نشد این شماره از کیست.',
  next: 'نوبت بعدی',
  last: 'آخرین نوبت',
  noVisits: 'هنوز نوبتی برای این مشتری ثبت نشده است.',
  book: 'ثبت نوبت',
  profile: 'پروندهٔ مشتری',
}

/**
 * Makes the props of a link whose click also closes the card. The details get it as a prop,
 * because the open state lives in `CallerCard`.
 */
type LinkTo = (href: string) => { href: string; onClick: (event: MouseEvent) => void }

/**
 * Empty parts are dropped before joining, so no separator is left hanging: an order with services
 * A and B but no appointment gives "A، B" alone, and one without items gives just its time.
 */
function describeOrder({ appointment, items }: Order) {
  const start = appointment?.startTime
  const when = start && `${toPersianDigits(formatPersianDate(start, 'EEEE d MMMM'))} · ${formatPersianTime(start)}`
  const services = items.map((item) => item.serviceName || item.service?.name).filter(Boolean)
  return [when, services.join('، ')].filter(Boolean).join(' · ')
}

function CallerSkeleton() {
  return (
    <div aria-busy className="flex items-center gap-4">
      <Skeleton className="size-16 rounded-full" />
      <div className="flex flex-1 flex-col gap-2">
        <Skeleton className="h-6 w-40" />
        <Skeleton className="h-4 w-56" />
      </div>
    </div>
  )
}

/**
 * `visits` is undefined when the visits could not be read, which differs from an object with
 * neither `next` nor `last`. Only the latter may say that the customer has no visits yet.
 */
function CallerDetails({ customer, visits, linkTo }: KnownCaller & { linkTo: LinkTo }) {
  const { next, last } = visits ?? {}
  // Either name may be missing; the trim removes the space that it leaves.
  const name = `${customer.firstName ?? ''} ${customer.lastName ?? ''}`.trim()
  return (
    <div className="flex flex-col gap-3">
      <div className="flex items-center gap-4">
        <Avatar size="lg" name={name} decorative />
        <h3 dir="auto" className="wrap-anywhere min-w-0 text-name text-ink">
          {name}
        </h3>
      </div>
      <ListGroup variant="plain">
        {next && (
          <ListRow
            asChild
            title={CALLER_COPY.next}
            description={describeOrder(next)}
            trailing={formatToman(next.totalAmount)}
          >
            <Link {...linkTo(orderPath(next.id))} />
          </ListRow>
        )}
        {last && (
          <ListRow asChild title={CALLER_COPY.last} description={describeOrder(last)}>
            <Link {...linkTo(orderPath(last.id))} />
          </ListRow>
        )}
      </ListGroup>
      {visits && !next && !last && <p className="text-body text-ink-2">{CALLER_COPY.noVisits}</p>}
    </div>
  )
}

interface CallerCardProps {
  number: string
  workspaceId: string
  onClose: () => void
}

/** Who is calling, and the ways on from there. */
export function CallerCard({ number, workspaceId, onClose }: CallerCardProps) {
  // Setting this to false only starts the closing. `onClose` follows from `onOpenChangeComplete`,
  // so the parent does not unmount the card halfway.
  const [isOpen, setOpen] = useState(true)
  const { status, data: caller } = useRead(findCaller, workspaceId, number)
  const isLoading = status === 'loading'
  // A failed lookup also takes the phone path, so booking stays possible. The number is encoded
  // because a bare plus in a query reads as a space: "+98" has to travel as "%2B98".
  const bookPath = caller
    ? bookCustomerPath(caller.customer.id)
    : `${NEW_APPOINTMENT_PATH}/?phone=${encodeURIComponent(number)}`

  // A half-filled form beneath asks only once the card has gone.
  const linkTo: LinkTo = (href) => ({
    ...UNGUARDED_LINK,
    href,
    // The browser's own navigation is cancelled, since `push` makes the move, and only if
    // `requestLeave` goes on to call it.
    onClick(event) {
      event.preventDefault()
      setOpen(false)
      afterSheetClosed(() => requestLeave(() => push(href)))
    },
  })

  // `onOpenChangeComplete` reports openings as well, and `opened || onClose()` lets only a closing
  // through. While the lookup runs, the booking button is disabled and has no link, because its
  // address depends on the result.
  return (
    <ResponsiveDialog open={isOpen} onOpenChange={setOpen} onOpenChangeComplete={(opened) => opened || onClose()}>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>
            {CALLER_COPY.callFrom}
            {number.trim() ? <bdi dir="ltr">{toPersianDigits(number)}</bdi> : CALLER_COPY.withheld}
          </ResponsiveDialogTitle>
        </ResponsiveDialogHeader>
        {isLoading && <CallerSkeleton />}
        {caller && <CallerDetails {...caller} linkTo={linkTo} />}
        {!isLoading && !caller && (
          <p className="text-body text-ink-2">{caller === null ? CALLER_COPY.unrecognised : CALLER_COPY.unread}</p>
        )}
        <ResponsiveDialogFooter>
          {isLoading ? (
            <Button disabled>{CALLER_COPY.book}</Button>
          ) : (
            <Button asChild>
              <Link {...linkTo(bookPath)}>{CALLER_COPY.book}</Link>
            </Button>
          )}
          {caller && (
            <Button asChild variant="neutral">
              <Link {...linkTo(`${customerPath(caller.customer.id)}/`)}>{CALLER_COPY.profile}</Link>
            </Button>
          )}
        </ResponsiveDialogFooter>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
