/*
 * Shows the day in numbers: the visits still ahead, the day's sales and a link to the next visit.
 * TodayFigures gives the frame, and Figures fills it with a skeleton, an error with a retry, or
 * the numbers, checked in that order. The visits come from entries and the sales from rows, both
 * out of the one reading that the parent passes in. Sales takes the choice to hide amounts from
 * useHiddenMoney and offers the button that changes it.
 */
import { ChevronLeft, Eye, EyeOff } from 'lucide-react'
import { formatPersianTime } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import { Link } from '@/core/router'
import { appointmentPath } from '@/features/orders/order-paths'
import { Button } from '@/kit/actions/button'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Skeleton } from '@/kit/feedback/skeleton'
import { formatTomanShort } from '@/kit/format/numbers'
import { useHiddenMoney } from '../use-hidden-money'
import { customerNameOf, type HomeTodayEntry, timeLeftLabel, todaySales } from './today'
import type { useHomeToday } from './use-home-today'

const FIGURES_COPY = {
  remaining: 'نوبت مانده امروز',
  noneLeft: 'امروز نوبتی نمانده',
  failed: 'نوبت‌های امروز خوانده نشد.',
  sales: { shown: 'فروش امروز، تومان', hidden: 'فروش امروز' },
  toggleSales: { shown: 'پنهان کردن فروش امروز', hidden: 'نشان دادن فروش امروز' },
  toggleAmounts: { shown: 'پنهان کردن مبلغ‌ها', hidden: 'نشان دادن مبلغ‌ها' },
  next: 'نوبت بعدی',
}

/**
 * With no sales there is no figure to cover, but the button stays, worded for amounts in general,
 * so the setting can still be changed.
 */
function Sales({ amount }: { amount: number }) {
  const [isHidden, toggle] = useHiddenMoney()
  // Picks the wording. The toggle names what a press will do, so in the 'shown' state it reads
  // "hide". The caption drops the currency while dots stand in for the amount.
  const state = isHidden ? 'hidden' : 'shown'
  const icon = isHidden ? <EyeOff aria-hidden /> : <Eye aria-hidden />

  if (amount <= 0) {
    return (
      <Button type="button" variant="text" size="sm" onClick={toggle} className="-me-3 px-3">
        {icon}
        {FIGURES_COPY.toggleAmounts[state]}
      </Button>
    )
  }
  // A hidden amount is left out of the markup altogether, so a screen reader cannot read it
  // either. The dots have a fixed length and give no hint of its size.
  return (
    <div className="flex shrink-0 items-center gap-1">
      <p className="flex flex-col">
        <span aria-live="polite" className="font-extrabold text-title-1 leading-12">
          {isHidden ? '•••' : formatTomanShort(amount)}
        </span>
        <span className="text-caption">{FIGURES_COPY.sales[state]}</span>
      </p>
      <Button
        type="button"
        variant="text"
        size="icon"
        aria-label={FIGURES_COPY.toggleSales[state]}
        aria-pressed={isHidden}
        onClick={toggle}
        className="-me-2 self-start"
      >
        {icon}
      </Button>
    </div>
  )
}

/**
 * The bdi keeps a name in another writing direction from reordering the time and the label around
 * it. whitespace-pre saves the spaces beside the dots, which would otherwise be lost at the edges
 * of flex items.
 */
function NextAppointment({ entry: { item, start }, now }: { entry: HomeTodayEntry; now: number }) {
  return (
    <Link
      href={appointmentPath(item)}
      className="pressable flex min-h-11 items-center gap-2 rounded-xl bg-sunken px-3 text-body-sm hover:bg-black/25 large-text:flex-wrap large-text:py-2"
    >
      <span className="shrink-0">{FIGURES_COPY.next}</span>{' '}
      <span className="flex min-w-0 flex-1 whitespace-pre font-semibold large-text:basis-full large-text:flex-wrap">
        {formatPersianTime(item.startTime)} · <bdi className="truncate">{customerNameOf(item)}</bdi> ·{' '}
        <span className="font-normal">{timeLeftLabel(start, now)}</span>
      </span>
      <ChevronLeft aria-hidden className="size-4 shrink-0 ltr:rotate-180 large-text:hidden" />
    </Link>
  )
}

function Figures({ today: { entries, rows, now, isLoading, failed, retry } }: TodayFiguresProps) {
  if (isLoading) return <Skeleton className="flex-1 rounded-xl" />
  if (failed) {
    return (
      <div role="alert" className="flex flex-wrap items-center justify-between gap-3">
        <p className="text-headline">{FIGURES_COPY.failed}</p>
        <Button type="button" variant="neutral" onClick={retry}>
          {FEEDBACK_COPY.retry}
        </Button>
      </div>
    )
  }

  // entries also holds visits that are under way, and these are left out of the count: one started
  // and two ahead read as 2.
  const upcoming = entries.filter(({ started }) => !started)
  // Relies on entries being sorted by start, as todayEntries returns them. When no visit is left
  // this is undefined, which brings up the "none left" text and drops the link.
  const [next] = upcoming
  // Sales are summed over rows, since todayEntries drops completed visits, and those still count
  // as sold.
  return (
    <>
      <div className="flex items-center justify-between gap-4 large-text:flex-wrap">
        {next ? (
          <p className="flex flex-col">
            <span className="text-display">{toPersianDigits(upcoming.length)}</span>{' '}
            <span className="text-caption">{FIGURES_COPY.remaining}</span>
          </p>
        ) : (
          <p className="text-headline">{FIGURES_COPY.noneLeft}</p>
        )}
        <Sales amount={todaySales(rows)} />
      </div>
      {next && <NextAppointment entry={next} now={now} />}
    </>
  )
}

interface TodayFiguresProps {
  today: ReturnType<typeof useHomeToday>
}

/** As high in every state, so that the buttons beneath stand still when the day arrives. */
export function TodayFigures({ today }: TodayFiguresProps) {
  return (
    <div data-slot="today-figures" aria-busy={today.isLoading} className="flex min-h-32 flex-col justify-center gap-3">
      <Figures today={today} />
    </div>
  )
}
