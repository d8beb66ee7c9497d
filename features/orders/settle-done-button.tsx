import { Button, type ButtonProps } from '@/kit/actions/button'
import { ORDERS_COPY } from './orders-copy'

interface SettleDoneButtonProps extends Pick<ButtonProps, 'variant' | 'size' | 'disabled' | 'className'> {
  onClick: () => void
}

export function SettleDoneButton({ onClick, ...props }: SettleDoneButtonProps) {
  return (
    // The next row slides under the pointer, so the second half of a double click would close somebody else's visit.
    <Button type="button" {...props} onClick={({ detail }) => detail < 2 && onClick()}>
      {ORDERS_COPY.close}
    </Button>
  )
}
