/*
 * Renders a link, styled as a button, to the completion page of one order. It holds no state and
 * records no payment itself.
 */
import type { ReactNode } from 'react'
import { Link } from '@/core/router'
import { Button, type ButtonProps } from '@/kit/actions/button'
import { completeOrderPath } from './order-paths'
import { ORDERS_COPY } from './orders-copy'

interface RecordPaymentButtonProps extends Pick<ButtonProps, 'variant' | 'className'> {
  orderId: string
  label?: string
  icon?: ReactNode
  /**
   * Runs on the click, beside the navigation, and its result is ignored, so it cannot hold the
   * link back.
   */
  onOpen?: () => void
}

/** The one way into the completion wizard. */
export function RecordPaymentButton({
  orderId,
  label = ORDERS_COPY.recordPayment,
  icon,
  variant = 'neutral',
  className,
  onOpen,
}: RecordPaymentButtonProps) {
  return (
    <Button asChild variant={variant} className={className}>
      <Link href={completeOrderPath(orderId)} onClick={() => onOpen?.()}>
        {icon}
        {label}
      </Link>
    </Button>
  )
}
