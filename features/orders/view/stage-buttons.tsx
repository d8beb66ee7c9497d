/*
 * Draws the footer buttons that `view.footerActions` names, in that order. `buttons` maps each
 * action to an element: links that lead elsewhere, side buttons that open a sheet, main buttons
 * that move the visit on, and separate components for collecting and closing. `busy` and `sheet`
 * come from `changes` and apply to the whole row, while `isMainPressed` is kept here to tell whose
 * work is running.
 */
import { CalendarPlus, Check } from 'lucide-react'
import { Fragment, type ReactNode, useState } from 'react'
import { Link } from '@/core/router'
import { trackEvent } from '@/core/telemetry/session-recording'
import { bookCustomerPath } from '@/features/calendar/appointment-paths'
import { Button } from '@/kit/actions/button'
import { keepFocusNear } from '@/kit/overlays/use-focus-after-removal'
import { RecordPaymentButton } from '../completion/record-payment-button'
import { depositReviewPath } from '../order-paths'
import { ORDERS_COPY } from '../orders-copy'
import { SettleDoneButton } from '../settle/settle-done-button'
import { ACTION_COPY } from './order-view-copy'
import type { StageAction } from './stage-actions'
import type { OrderViewModel } from './use-order-view'
import type { StatusChanges } from './use-status-changes'

/**
 * `as const` keeps 'lg' a literal, which the `size` prop can accept when this is spread.
 */
const FILLING = { size: 'lg', className: 'flex-1 px-4' } as const
const CHECK = <Check data-icon="inline-start" aria-hidden />

export function StageButtons({ view, changes }: { view: OrderViewModel; changes: StatusChanges }) {
  const { order, footerActions } = view
  const { busy, sheet, setSheet } = changes
  // `busy` alone does not say which button began the work, so the press is remembered.
  const [isMainPressed, setMainPressed] = useState(false)
  // After a cancellation a spinner on the main button would say the contrary.
  if (isMainPressed && sheet && sheet !== 'waive') setMainPressed(false)

  /** The next stage has other buttons. */
  function leaveStage(act: () => unknown) {
    // Runs before `act`, while the pressed button is still there to have the focus.
    keepFocusNear(document.activeElement)
    setMainPressed(true)
    act()
  }

  // Only opens the sheet; the visit stays as it is until something is done there.
  const side = (label: string, mode: 'reject' | 'no_show') => (
    <Button type="button" variant="neutral" size="lg" className="px-5" disabled={busy} onClick={() => setSheet(mode)}>
      {label}
    </Button>
  )
  // Pressing confirm spins as soon as `busy` is set. Pressing waive opens a sheet first, so the
  // spinner holds off until the sheet is gone and work is still running.
  const isRunning = busy && isMainPressed && !sheet
  const main = (label: string, onClick: () => unknown) => (
    <Button type="button" {...FILLING} busy={isRunning} disabled={busy} onClick={() => leaveStage(onClick)}>
      {CHECK}
      {label}
    </Button>
  )
  // Links only navigate, so unlike the other buttons they ignore `busy`.
  const link = (label: string, icon: ReactNode, href: string) => (
    <Button asChild {...FILLING}>
      <Link href={href}>
        {icon}
        {label}
      </Link>
    </Button>
  )

  // Built in full on each render, though only the listed actions are mounted. The `Record` type
  // makes a new `StageAction` without a button a type error. Beside `collect`, the close button
  // takes the quieter `tonal` look so that one button stands out.
  const buttons: Record<StageAction, ReactNode> = {
    review: link(ACTION_COPY.reviewReceipt, CHECK, depositReviewPath(order.id)),
    reject: side(ACTION_COPY.reject, 'reject'),
    waive: main(ACTION_COPY.waive, () => setSheet('waive')),
    confirm: main(ACTION_COPY.confirm, changes.confirm),
    no_show: side(ORDERS_COPY.noShow, 'no_show'),
    arrived: main(ACTION_COPY.arrived, changes.arrived),
    collect: (
      <RecordPaymentButton
        {...FILLING}
        orderId={order.id}
        variant="default"
        onOpen={() => trackEvent('settle_payment_open')}
      />
    ),
    close: (
      <SettleDoneButton
        {...FILLING}
        variant={footerActions.includes('collect') ? 'tonal' : 'default'}
        disabled={busy}
        onClick={() => leaveStage(view.close)}
      />
    ),
    rebook: link(
      ACTION_COPY.rebook,
      <CalendarPlus data-icon="inline-start" aria-hidden />,
      bookCustomerPath(order.customer?.id),
    ),
  }

  // The elements in `buttons` have no key of their own, so the `Fragment` carries it.
  return (
    <div className="flex w-full flex-col gap-2">
      {view.closesLater && <p className="text-center text-caption text-ink-2">{ACTION_COPY.closeComesLater}</p>}
      <div className="flex gap-2">
        {footerActions.map((action) => (
          <Fragment key={action}>{buttons[action]}</Fragment>
        ))}
      </div>
    </div>
  )
}
