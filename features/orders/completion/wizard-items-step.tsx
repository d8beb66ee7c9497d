/*
 * Shows the order's lines in the completion wizard, with the total below them and ways to add,
 * open or remove a line. Rows and the confirmation sheet are tied together by one piece of state,
 * the id of the line being removed: a row sets it, and closing the sheet clears it. Nothing is
 * deleted here; the sheet does that and then calls the wizard's loadData, so that the new lines
 * and total come in through the order prop.
 */
import { Plus, Trash2 } from 'lucide-react'
import { useState } from 'react'
import { Link } from '@/core/router'
import { serviceColorVar } from '@/features/services/service-color'
import { Button } from '@/kit/actions/button'
import { Amount } from '@/kit/format/amount'
import { cn } from '@/kit/foundation/cn'
import { LEDGER_ROW, Ledger, LedgerLine, LedgerLines } from '@/kit/lists/ledger'
import { ServiceColorBar } from '@/kit/lists/service-color-bar'
import { UNGUARDED_LINK } from '@/shell/base/leave-guards'
import { describeOrderItem } from '../items/order-item-facts'
import { RemoveOrderItemSheet } from '../items/remove-order-item-sheet'
import { useIsSoloWorkspace } from '../items/use-is-solo-workspace'
import type { OrderItem } from '../order'
import { orderItemPath } from '../order-paths'
import { ORDER_ITEM_COPY } from '../orders-copy'
import { WIZARD_COPY, WIZARD_STEP_HINTS } from './completion-copy'
import type { WizardStepProps } from './use-order-completion-wizard'
import { WizardStepHeading } from './wizard-step-frame'

export function WizardItemsStep({ wizard, order }: WizardStepProps) {
  // An id is kept rather than the line, because the sheet's item is looked up in the current order
  // on every render. Once a reload brings an order without that line, the lookup gives null and
  // the sheet closes, even if onClose was not called.
  const [removingId, setRemovingId] = useState<string | null>(null)

  return (
    <>
      <WizardStepHeading wizard={wizard} hint={WIZARD_STEP_HINTS.items} />
      <div className="flex flex-col gap-3">
        <Ledger>
          {order.items.length > 0 && (
            <ul className={LEDGER_ROW}>
              {order.items.map((item) => (
                <ItemRow key={item.id} orderId={order.id} item={item} onRemove={() => setRemovingId(item.id)} />
              ))}
            </ul>
          )}
          <LedgerLines>
            <LedgerLine strong label={WIZARD_COPY.total}>
              <Amount value={order.totalAmount} />
            </LedgerLine>
          </LedgerLines>
        </Ledger>
        <Button asChild variant="neutral">
          <Link href={orderItemPath(order.id)} {...UNGUARDED_LINK}>
            <Plus data-icon="inline-start" aria-hidden />
            {ORDER_ITEM_COPY.add}
          </Link>
        </Button>
      </div>
      <RemoveOrderItemSheet
        order={order}
        item={order.items.find(({ id }) => id === removingId) ?? null}
        onClose={() => setRemovingId(null)}
        onRemoved={wizard.loadData}
      />
    </>
  )
}

/**
 * The link and the remove button are siblings, since a button may not be nested in a link. The
 * link spans two columns as a subgrid, which lines up the amounts of different rows. The service
 * name in the button's label tells several remove buttons apart for a screen reader.
 */
function ItemRow({ orderId, item, onRemove }: { orderId: string; item: OrderItem; onRemove: () => void }) {
  // Facts is an empty string for, say, a solo workspace with duration 0 and quantity 1, and the
  // second line of text is then left out.
  const facts = describeOrderItem(item, useIsSoloWorkspace())
  return (
    <li className={cn(LEDGER_ROW, 'items-center not-first:border-t')}>
      <Link
        href={orderItemPath(orderId, item.id)}
        className="pressable col-span-2 grid grid-cols-subgrid items-center rounded-lg py-3 [--press-scale:0.99]"
        {...UNGUARDED_LINK}
      >
        <span className="flex gap-3 pe-3">
          <ServiceColorBar color={serviceColorVar(item.serviceId)} />
          <span className="wrap-anywhere flex min-w-0 flex-col">
            <span className="font-medium text-body">{item.serviceName}</span>
            {facts && <span className="text-body-sm text-ink-2">{facts}</span>}
          </span>
        </span>
        <Amount value={item.totalPrice} size="sm" unit={null} />
      </Link>
      <Button
        type="button"
        variant="text"
        size="icon-sm"
        aria-label={`${ORDER_ITEM_COPY.remove} ${item.serviceName}`}
        className="ms-1 -me-2 justify-self-end text-ink-2"
        onClick={onRemove}
      >
        <Trash2 aria-hidden />
      </Button>
    </li>
  )
}
