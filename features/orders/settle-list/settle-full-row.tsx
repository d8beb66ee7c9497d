/*
 * Shows one visit of the settle list, with a link to its order and the actions that settle it.
 * Payment leads away through a link, while closing and no-show are handed to the parent with the
 * whole row. The row keeps no state and sends no request itself; its own side effect is the event
 * tracked when payment is opened.
 */
import { EllipsisVertical, UserRoundX } from 'lucide-react'
import { Link } from '@/core/router'
import { trackEvent } from '@/core/telemetry/session-recording'
import { Button } from '@/kit/actions/button'
import { DropdownMenu, DropdownMenuContent, DropdownMenuItem, DropdownMenuTrigger } from '@/kit/overlays/dropdown-menu'
import { RecordPaymentButton } from '../completion/record-payment-button'
import { orderPath } from '../order-paths'
import { ORDERS_COPY } from '../orders-copy'
import { SettleDoneButton } from '../settle/settle-done-button'
import { SETTLE_COPY } from './settle-copy'
import { describeStart, type SettleRow } from './settle-row'

interface SettleFullRowProps {
  /**
   * Services and start are optional and leave no empty line behind when missing.
   */
  row: SettleRow
  /**
   * Called for a single click or the first of a double one, because SettleDoneButton drops the
   * second.
   */
  onDone: (row: SettleRow) => void
  /**
   * Reachable only while row.canNoShow holds, as the menu is not rendered otherwise.
   */
  onNoShow: (row: SettleRow) => void
}

/**
 * The customer's name labels both the menu button and the group of actions, so a screen reader can
 * tell the same buttons of neighbouring rows apart.
 */
export function SettleFullRow({ row, onDone, onNoShow }: SettleFullRowProps) {
  return (
    <li data-slot="settle-row" className="flex flex-col gap-3 py-4 not-last:border-b">
      <div className="flex items-start gap-2">
        <Link href={orderPath(row.id)} className="flex min-w-0 flex-1 flex-col items-start rounded-sm *:max-w-full">
          <span dir="auto" className="truncate font-semibold text-body">
            {row.customerName}
          </span>
          {row.services && <span className="truncate text-body-sm text-ink-2">{row.services}</span>}
          {row.start && <span className="text-caption text-ink-2">{describeStart(row.start)}</span>}
        </Link>
        {row.canNoShow && (
          <DropdownMenu dir="rtl">
            <DropdownMenuTrigger asChild>
              <Button
                type="button"
                variant="text"
                size="icon-sm"
                aria-label={SETTLE_COPY.otherActions(row.customerName)}
                className="-me-2 -mt-1 text-ink-2"
              >
                <EllipsisVertical aria-hidden />
              </Button>
            </DropdownMenuTrigger>
            <DropdownMenuContent align="end">
              <DropdownMenuItem onSelect={() => onNoShow(row)}>
                <UserRoundX aria-hidden />
                {ORDERS_COPY.noShow}
              </DropdownMenuItem>
            </DropdownMenuContent>
          </DropdownMenu>
        )}
      </div>
      <fieldset aria-label={row.customerName} className="flex min-w-0 flex-wrap gap-2 *:flex-1">
        <RecordPaymentButton orderId={row.id} onOpen={() => trackEvent('settle_payment_open')} />
        <SettleDoneButton variant="tonal" onClick={() => onDone(row)} />
      </fieldset>
    </li>
  )
}
