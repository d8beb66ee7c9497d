import { TicketPercent } from 'lucide-react'
import { useState } from 'react'
import { Button } from '@/kit/actions/button'
import { SectionHeader } from '@/kit/lists/section-header'
import { NO_CREDIT } from './credit-choice'
import { CREDIT_COPY } from './credit-copy'
import { AppliedCredit } from './order-credit/applied-credit'
import { AttachCreditDialog } from './order-credit/attach-credit-dialog'
import { OrderCreditChoices } from './order-credit/order-credit-choices'
import { ORDER_CREDIT_COPY } from './order-credit/order-credit-copy'
import { type OrderCreditTarget, useOrderCredit } from './order-credit/use-order-credit'

interface OrderCreditCardProps extends OrderCreditTarget {
  isOwner: boolean
  /** The choices stand in the card and a tap attaches at once; otherwise they are in a dialog. */
  inline?: boolean
}

/** The credit on an order, or the way to put one there. It shows the order it is given, and never guesses ahead. */
export function OrderCreditCard({ isOwner, inline = false, ...target }: OrderCreditCardProps) {
  const { creditApplication, isOpen, customerId } = target.order
  const mayAttach = !creditApplication && isOpen && Boolean(customerId)
  const [isDialogOpen, setDialogOpen] = useState(false)
  if (isDialogOpen && !mayAttach) setDialogOpen(false)
  const credit = useOrderCredit(target, mayAttach && (inline || isDialogOpen))

  return (
    <>
      {creditApplication && (
        <AppliedCredit
          application={creditApplication}
          mayDetach={isOwner && isOpen}
          busy={credit.busy}
          onDetach={credit.detach}
        />
      )}
      {mayAttach && (
        <section aria-busy={credit.busy} className="flex min-w-0 flex-col gap-2">
          <SectionHeader
            size="lg"
            title={CREDIT_COPY.title}
            description={ORDER_CREDIT_COPY.none}
            // Inline, the card stands under a heading of the same words.
            className={inline ? 'sr-only' : undefined}
            action={
              !inline && (
                <Button type="button" variant="tonal" size="sm" onClick={() => setDialogOpen(true)}>
                  <TicketPercent data-icon="inline-start" aria-hidden />
                  {ORDER_CREDIT_COPY.use}
                </Button>
              )
            }
          />
          {inline && (
            <div className="transition-opacity in-aria-busy:opacity-60">
              <OrderCreditChoices options={credit.options} hideNone value={NO_CREDIT} onChange={credit.attach} />
            </div>
          )}
        </section>
      )}
      {!inline && <AttachCreditDialog open={isDialogOpen} credit={credit} onClose={() => setDialogOpen(false)} />}
    </>
  )
}
