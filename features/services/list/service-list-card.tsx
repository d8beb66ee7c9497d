/*
 * Renders one service as a list entry: a card with price and details, and a menu of actions beside
 * it. Pressing the card edits the service, while deletion and the choice of staff go through the
 * menu. All three come from the parent as callbacks; without them the entry can be read but not
 * acted on.
 */
import { Clock, Ellipsis, EyeOff, Trash2, Users, Wallet, WifiOff } from 'lucide-react'
import { Button } from '@/kit/actions/button'
import { Amount } from '@/kit/format/amount'
import { formatDuration } from '@/kit/format/duration'
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuSeparator,
  DropdownMenuTrigger,
} from '@/kit/overlays/dropdown-menu'
import { ServiceCard, type ServiceDetailLine } from '@/kit/services/service-card'
import type { Service } from '../service'
import { DELETE_SERVICE_COPY, PRICE_TYPE_LABELS, SERVICE_CARD_COPY, SERVICES_COPY } from '../services-copy'
import { useServiceCardExtras } from '../use-service-card-extras'

export interface ServiceActions {
  onEdit: (service: Service) => void
  onDelete: (service: Service) => void
  onConnect: (service: Service) => void
}

/**
 * An in-person price shows words instead of an amount, as the amount says nothing then:
 * toServiceInput sends 0 for that type.
 */
export function ServicePrice({ service: { priceType, estimatedPrice } }: { service: Service }) {
  if (priceType === 'in_person') return <span className="font-medium text-ink-2">{PRICE_TYPE_LABELS.in_person}</span>
  return (
    <>
      {priceType === 'starting_at' && <span className="text-ink-2 text-micro">{PRICE_TYPE_LABELS.starting_at} </span>}
      <Amount value={estimatedPrice} size="sm" />
    </>
  )
}

/**
 * Lists all possible lines and drops those whose text is null, false or empty. A service of 30
 * minutes with two members, no deposit and neither flag set to false keeps two lines, duration and
 * staff.
 */
function detailsOf(service: Service, deposit: string | null): ServiceDetailLine[] {
  // A missing staff list counts as nobody and leads to the warning text.
  const staffCount = service.staffServices?.length ?? 0
  const noStaff = <span className="text-warning">{SERVICE_CARD_COPY.noStaff}</span>
  // The flags are compared with false, so a service that lacks them counts as online and visible,
  // as it does in draftOf.
  return [
    { key: 'duration', icon: Clock, text: formatDuration(service.estimatedDuration) },
    { key: 'staff', icon: Users, text: staffCount > 0 ? SERVICE_CARD_COPY.staffCount(staffCount) : noStaff },
    { key: 'deposit', icon: Wallet, text: deposit },
    { key: 'online', icon: WifiOff, text: service.onlineBookable === false && SERVICE_CARD_COPY.notOnline },
    { key: 'hidden', icon: EyeOff, text: service.isActive === false && SERVICE_CARD_COPY.hidden },
  ].filter(({ text }) => text)
}

interface ServiceListCardProps {
  service: Service
  /** Absent for a viewer who may only look. */
  actions?: ServiceActions
}

export function ServiceListCard({ service, actions }: ServiceListCardProps) {
  const extras = useServiceCardExtras()
  // The menu is a sibling of the card, placed over its corner, so that opening it or picking an
  // item does not also trigger the card's edit.
  return (
    <li className="relative flex min-w-0">
      <ServiceCard
        name={service.name}
        badge={extras.isFeatured(service.id) && SERVICE_CARD_COPY.featured}
        price={<ServicePrice service={service} />}
        details={detailsOf(service, extras.depositLabel(service))}
        muted={service.isActive === false}
        onClick={actions && (() => actions.onEdit(service))}
      />
      {actions && <ServiceMenu service={service} {...actions} />}
    </li>
  )
}

function ServiceMenu({ service, onDelete, onConnect }: ServiceActions & { service: Service }) {
  return (
    <DropdownMenu>
      <DropdownMenuTrigger asChild>
        <Button
          variant="ghost"
          size="icon"
          aria-label={SERVICE_CARD_COPY.menu(service.name)}
          className="absolute end-1 bottom-1 text-ink-2"
        >
          <Ellipsis />
        </Button>
      </DropdownMenuTrigger>
      <DropdownMenuContent align="end">
        <DropdownMenuItem onSelect={() => onConnect(service)}>
          <Users />
          {SERVICES_COPY.chooseStaff}
        </DropdownMenuItem>
        <DropdownMenuSeparator />
        <DropdownMenuItem variant="destructive" onSelect={() => onDelete(service)}>
          <Trash2 />
          {DELETE_SERVICE_COPY.action}
        </DropdownMenuItem>
      </DropdownMenuContent>
    </DropdownMenu>
  )
}
