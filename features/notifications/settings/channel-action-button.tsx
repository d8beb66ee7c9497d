import { Button, type ButtonProps } from '@/kit/actions/button'
import type { BusyAction } from '@/shell/base/use-busy-action'

/** Small and quiet, unless it is given another variant and size. */
export function ChannelActionButton({ action, ...props }: ButtonProps & { action: BusyAction }) {
  return <Button variant="neutral" size="sm" busy={action.busy} onClick={action.run} {...props} />
}
