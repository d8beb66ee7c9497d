/*
 * Shows the services as a grid of cards, or one of two empty states. Which one depends on whether
 * a filter hides the services or there are none yet.
 */
import { FunnelX, Plus, Scissors } from 'lucide-react'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import type { Service } from '../service'
import { SERVICES_COPY } from '../services-copy'
import { type ServiceActions, ServiceListCard } from './service-list-card'

export function AddServiceButton({ onClick }: { onClick: () => void }) {
  return (
    <Button onClick={onClick}>
      <Plus data-icon="inline-start" />
      {SERVICES_COPY.add}
    </Button>
  )
}

interface ServiceListProps {
  services: Service[]
  /**
   * Matters when the list is empty: it means that services exist but none in the chosen category.
   */
  isFiltered: boolean
  onClearFilters: () => void
  /** Absent for a viewer who may only look. */
  actions?: ServiceActions & { onAdd: () => void }
}

export function ServiceList({ services, isFiltered, onClearFilters, actions }: ServiceListProps) {
  if (services.length > 0) {
    return (
      <ul className="grid gap-3 md:grid-cols-2">
        {services.map((service) => (
          <ServiceListCard key={service.id} service={service} actions={actions} />
        ))}
      </ul>
    )
  }
  // Clearing the filter changes no service, so this button is there for viewers without actions as
  // well.
  if (isFiltered) {
    return (
      <AppEmptyState
        icon={Scissors}
        title={SERVICES_COPY.emptyCategoryTitle}
        description={SERVICES_COPY.emptyCategoryBody}
        action={
          <Button variant="neutral" onClick={onClearFilters}>
            <FunnelX data-icon="inline-start" />
            {SERVICES_COPY.showAll}
          </Button>
        }
      />
    )
  }
  // Without actions the button is left out and the text stands alone.
  return (
    <AppEmptyState
      icon={Scissors}
      title={SERVICES_COPY.emptyTitle}
      description={SERVICES_COPY.emptyBody}
      action={actions && <AddServiceButton onClick={actions.onAdd} />}
    />
  )
}
