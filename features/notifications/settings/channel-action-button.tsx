import { Button, type ButtonProps } from '@/kit/actions/button'
import { Spinner } from '@/kit/feedback/spinner'
import type { BusyAction } from './use-busy-action'

/** Small and quiet, unless it is given another variant and size. */
export function ChannelActionButton({ action, children, ...props }: ButtonProps & { action: BusyAction }) {
  return (
    <Button variant="neutral" size="sm" disabled={action.busy} onClick={action.run} {...props}>
      {action.busy && <Spinner aria-hidden data-icon="inline-start" />}
      {children}
    </Button>
  )
}
