/*
 * Builds the dropdown for rescheduling or cancelling an order's appointment, from the edit flag
 * and the stage in the view model. Rescheduling is a link to another route, while cancelling just
 * calls onCancel and leaves the next step to the caller. With neither entry allowed nothing is
 * rendered, so the trigger cannot open an empty menu.
 */
import { CalendarX, Clock, Ellipsis, EllipsisVertical } from 'lucide-react'
import { Link } from '@/core/router'
import { DetailAction } from '@/kit/chrome/detail-action'
import { HeaderIconButton } from '@/kit/chrome/header-icon-button'
import { DropdownMenu, DropdownMenuContent, DropdownMenuItem, DropdownMenuTrigger } from '@/kit/overlays/dropdown-menu'
import { PageHeaderActions } from '@/shell/base/page-header'
import { ACTION_COPY } from './order-view-copy'
import type { OrderViewModel } from './use-order-view'

interface MoreMenuProps {
  view: OrderViewModel
  isPanel: boolean
  onCancel: () => void
}

/** In the panel it is one of the round actions; on the page it stands in the app header. */
export function MoreMenu({ view: { order, stage, isEditable }, isPanel, onCancel }: MoreMenuProps) {
  const { appointment } = order
  // The stage done_open rules out rescheduling even while the order is editable. Cancelling does
  // not look at isEditable, so either entry can appear without the other.
  const canReschedule = isEditable && stage.key !== 'done_open'
  // Past this line the appointment is known to be there, which the reschedule link needs for its
  // id.
  if (!appointment || !(canReschedule || stage.canCancel)) return null

  const menu = (
    <DropdownMenu>
      <DropdownMenuTrigger asChild>
        {isPanel ? (
          <DetailAction icon={<Ellipsis />} label={ACTION_COPY.more} />
        ) : (
          <HeaderIconButton aria-label={ACTION_COPY.more}>
            <EllipsisVertical aria-hidden />
          </HeaderIconButton>
        )}
      </DropdownMenuTrigger>
      <DropdownMenuContent align={isPanel ? 'center' : 'end'}>
        {canReschedule && (
          <DropdownMenuItem asChild>
            <Link href={`/appointments/reschedule?id=${encodeURIComponent(appointment.id)}`}>
              <Clock aria-hidden />
              {ACTION_COPY.reschedule}
            </Link>
          </DropdownMenuItem>
        )}
        {stage.canCancel && (
          <DropdownMenuItem variant="destructive" onSelect={onCancel}>
            <CalendarX aria-hidden />
            {ACTION_COPY.cancel}
          </DropdownMenuItem>
        )}
      </DropdownMenuContent>
    </DropdownMenu>
  )
  return isPanel ? menu : <PageHeaderActions>{menu}</PageHeaderActions>
}
