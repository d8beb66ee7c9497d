/*
 * Draws the button that closes an order, with a fixed label; its handler is called without the
 * click event.
 */
import { Button, type ButtonProps } from '@/kit/actions/button'
import { ORDERS_COPY } from '../orders-copy'

interface SettleDoneButtonProps extends Pick<ButtonProps, 'variant' | 'size' | 'disabled' | 'className'> {
  onClick: () => void
}

export function SettleDoneButton({ onClick, ...props }: SettleDoneButtonProps) {
  return (
    <Button type="button" {...props} onClick={() => onClick()}>
      {ORDERS_COPY.close}
    </Button>
  )
}
