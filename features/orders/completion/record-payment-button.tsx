/*
 * Renders a link to an order's completion page in one of two looks, a round profile action or an
 * ordinary button, with the same target and click handler in both.
 */
import type { ReactNode } from 'react'
import { Link } from '@/core/router'
import { Button, type ButtonProps } from '@/kit/actions/button'
import { DetailAction } from '@/kit/chrome/detail-action'
import { completeOrderPath } from '../order-paths'
import { ORDERS_COPY } from '../orders-copy'

interface RecordPaymentButtonProps extends Pick<ButtonProps, 'size' | 'className'> {
  orderId: string
  /** "round" stands among the round actions of a profile header. */
  variant?: ButtonProps['variant'] | 'round'
  label?: string
  icon?: ReactNode
  onOpen?: () => void
}

/** The one way into the completion wizard. */
export function RecordPaymentButton({
  orderId,
  label = ORDERS_COPY.recordPayment,
  icon,
  variant = 'neutral',
  size,
  className,
  onOpen,
}: RecordPaymentButtonProps) {
  // The wrapper keeps the click event from onOpen, and lets a caller leave onOpen out.
  const link = { href: completeOrderPath(orderId), onClick: () => onOpen?.() }
  // "round" is not a Button variant. Returning here narrows the type, so that only real variants
  // reach Button below.
  if (variant === 'round') {
    return (
      <DetailAction asChild section="money" icon={icon} label={label} className={className}>
        <Link {...link} />
      </DetailAction>
    )
  }
  return (
    <Button asChild variant={variant} size={size} className={className}>
      <Link {...link}>
        {icon}
        {label}
      </Link>
    </Button>
  )
}
