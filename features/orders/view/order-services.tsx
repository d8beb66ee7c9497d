/*
 * Lists the services of an order with their prices, and the totals below when `showsOrderTotals`
 * finds that they add something. On an editable order, links lead to adding and editing, while
 * removal stays on this screen. The menu of a row puts its id into `removingId`, the sheet
 * receives the matching item from the current order, and closing the sheet clears the id. After a
 * removal the parent hears of it through `onChanged`.
 */
import { EllipsisVertical, Pencil, Plus, Trash2 } from 'lucide-react'
import { useState } from 'react'
import { Link } from '@/core/router'
import { serviceColorVar } from '@/features/services/service-color'
import { Button } from '@/kit/actions/button'
import { Amount } from '@/kit/format/amount'
import { readAmount } from '@/kit/format/numbers'
import { cn } from '@/kit/foundation/cn'
import { LEDGER_ROW, Ledger, LedgerLine, LedgerLines } from '@/kit/lists/ledger'
import { SectionHeader } from '@/kit/lists/section-header'
import { ServiceColorBar } from '@/kit/lists/service-color-bar'
import { DropdownMenu, DropdownMenuContent, DropdownMenuItem, DropdownMenuTrigger } from '@/kit/overlays/dropdown-menu'
import { describeOrderItem } from '../items/order-item-facts'
import { RemoveOrderItemSheet } from '../items/remove-order-item-sheet'
import { useIsSoloWorkspace } from '../items/use-is-solo-workspace'
import type { Order, OrderItem } from '../order'
import { orderItemPath } from '../order-paths'
import { ORDER_ITEM_COPY } from '../orders-copy'
import { SERVICES_COPY } from './order-view-copy'
import { showsOrderTotals } from './shows-order-totals'

interface OrderServicesProps {
  order: Order
  isEditable: boolean
  /**
   * Handed to the removal sheet only; adding and editing leave through links and do not call it.
   */
  onChanged: () => void
}

export function OrderServices({ order, isEditable, onChanged }: OrderServicesProps) {
  // Keeps the id and not the item, so the sheet gets the item as the current `order` has it. When
  // a refreshed order no longer holds that id, the lookup yields null, just as it does while
  // nothing is being removed.
  const [removingId, setRemovingId] = useState<string | null>(null)
  // Also decides where the currency unit stands. With totals, the rows pass null and the unit is
  // left to the total line; without them, `undefined` acts as if the prop were absent, and the
  // row's amount uses its default.
  const showsTotals = showsOrderTotals(order)

  // The sheet is rendered at all times and gets a null item while no service is chosen, so opening
  // it is a matter of setting the id.
  return (
    <section className="flex flex-col gap-2">
      <SectionHeader
        size="lg"
        title={SERVICES_COPY.title}
        action={
          isEditable && (
            <Link href={orderItemPath(order.id)} className="touch-target flex items-center gap-1">
              <Plus aria-hidden className="size-4" />
              {ORDER_ITEM_COPY.add}
            </Link>
          )
        }
      />
      <Ledger>
        {order.items.length === 0 ? (
          <p className="col-span-full py-3 text-body-sm text-ink-2">{SERVICES_COPY.none}</p>
        ) : (
          <ul className={LEDGER_ROW}>
            {order.items.map((item) => (
              <li key={item.id} className={cn(LEDGER_ROW, 'items-center py-3 not-first:border-t')}>
                <ItemText item={item} />

                <Amount value={item.totalPrice} size="sm" unit={showsTotals ? null : undefined} />
                {isEditable && <ItemMenu orderId={order.id} item={item} onRemove={() => setRemovingId(item.id)} />}
              </li>
            ))}
          </ul>
        )}
        {showsTotals && <Totals order={order} />}
      </Ledger>
      <RemoveOrderItemSheet
        order={order}
        item={order.items.find(({ id }) => id === removingId) ?? null}
        belowPaidText={SERVICES_COPY.belowPaid}
        onClose={() => setRemovingId(null)}
        onRemoved={onChanged}
      />
    </section>
  )
}

/**
 * The hook is called inside the argument list but still runs on every render, as it must. Facts
 * and notes that are empty get no paragraph; a note may be in either script, so its direction
 * follows its text.
 */
function ItemText({ item }: { item: OrderItem }) {
  const facts = describeOrderItem(item, useIsSoloWorkspace())

  return (
    <div className="flex gap-3 pe-3">
      <ServiceColorBar color={serviceColorVar(item.serviceId)} />
      <div className="wrap-anywhere flex min-w-0 flex-col items-start text-body-sm text-ink-2">
        <p className="font-medium text-body text-ink">{item.serviceName}</p>
        {facts && <p>{facts}</p>}
        {item.notes && <p dir="auto">{item.notes}</p>}
      </div>
    </div>
  )
}

/**
 * Removes nothing by itself: `onRemove` only marks the item in the parent, and the sheet takes
 * over from there. The trigger shows just an icon, so its label names the service to tell the rows
 * apart for a screen reader.
 */
function ItemMenu({ orderId, item, onRemove }: { orderId: string; item: OrderItem; onRemove: () => void }) {
  return (
    <DropdownMenu>
      <DropdownMenuTrigger asChild>
        <Button
          type="button"
          variant="text"
          size="icon-sm"
          aria-label={SERVICES_COPY.options(item.serviceName)}
          className="ms-1 -me-2 justify-self-end text-ink-2"
        >
          <EllipsisVertical aria-hidden />
        </Button>
      </DropdownMenuTrigger>
      <DropdownMenuContent align="end">
        <DropdownMenuItem asChild>
          <Link href={orderItemPath(orderId, item.id)}>
            <Pencil aria-hidden />
            {ORDER_ITEM_COPY.edit}
          </Link>
        </DropdownMenuItem>
        <DropdownMenuItem variant="destructive" onSelect={onRemove}>
          <Trash2 aria-hidden />
          {ORDER_ITEM_COPY.remove}
        </DropdownMenuItem>
      </DropdownMenuContent>
    </DropdownMenu>
  )
}

/**
 * All figures are the order's own; nothing is calculated here. With a subtotal of 500, a discount
 * of 50 and no tax, the lines read 500, minus 50, and a total of 450 if the order says so.
 */
function Totals({ order: { subtotal, discountAmount, taxAmount, totalAmount } }: { order: Order }) {
  // Subtotal and discount come and go together, because without a discount the subtotal line is
  // not needed to explain one. An order with tax alone shows the tax and the total, and one with
  // neither shows only the total. `readAmount` turns the amounts into numbers before they are
  // compared.
  return (
    <LedgerLines>
      {readAmount(discountAmount) > 0 && (
        <>
          <LedgerLine label={SERVICES_COPY.subtotal}>
            <Amount value={subtotal} size="sm" tone="muted" unit={null} />
          </LedgerLine>
          <LedgerLine label={SERVICES_COPY.credit}>
            <Amount value={discountAmount} size="sm" tone="success" sign="minus" unit={null} />
          </LedgerLine>
        </>
      )}
      {readAmount(taxAmount) > 0 && (
        <LedgerLine label={SERVICES_COPY.tax}>
          <Amount value={taxAmount} size="sm" tone="muted" unit={null} />
        </LedgerLine>
      )}
      <LedgerLine strong label={SERVICES_COPY.total}>
        <Amount value={totalAmount} />
      </LedgerLine>
    </LedgerLines>
  )
}
