/*
 * Lists the services that can be put on an order and hands the picked one to onPick. Services
 * already at hand are shown even while a read is running or has failed; the other states appear
 * only when there is nothing to offer.
 */
import { Scissors } from 'lucide-react'
import type { Service } from '@/features/services/service'
import { serviceColorVar } from '@/features/services/service-color'
import type { useServices } from '@/features/services/use-services'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { ServiceColorBar } from '@/kit/lists/service-color-bar'
import { ITEM_EDITOR_COPY as COPY } from './item-editor-copy'

interface ServiceChoicesProps extends ReturnType<typeof useServices> {
  onPick: (service: Service) => void
}

export function ServiceChoices({ services, isLoading, loadError, reload, onPick }: ServiceChoicesProps) {
  // A service without an isActive value is offered too; only an explicit false hides it.
  const offered = services.filter(({ isActive }) => isActive !== false)
  // The error is tested before loading, so it wins when both are set. Three services that are all
  // inactive also end up here, as the empty state.
  if (offered.length === 0) {
    if (loadError) return <ErrorState title={loadError} onRetry={reload} />
    if (isLoading) return <ListSkeleton label={COPY.loading} />
    return <AppEmptyState icon={Scissors} title={COPY.noServices} description={COPY.noServicesHint} />
  }

  return (
    <ListGroup title={COPY.pickService} className="pb-6">
      {offered.map((service) => (
        <ListRow
          key={service.id}
          leading={<ServiceColorBar color={serviceColorVar(service.id)} className="my-1" />}
          dividerInset="none"
          title={<bdi>{service.name}</bdi>}
          onClick={() => onPick(service)}
        />
      ))}
    </ListGroup>
  )
}
