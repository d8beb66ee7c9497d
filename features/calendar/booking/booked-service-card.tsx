/*
 * Shows one service of a booking on the shared service card, adding the featured badge and the
 * deposit that the services feature knows of.
 */
import { Wallet } from 'lucide-react'
import type { ReactNode } from 'react'
import type { Service } from '@/features/services/service'
import { SERVICE_CARD_COPY } from '@/features/services/services-copy'
import { useServiceCardExtras } from '@/features/services/use-service-card-extras'
import { Amount } from '@/kit/format/amount'
import { ServiceCard, type ServiceDetailLine } from '@/kit/services/service-card'
import { REVIEW_COPY } from './booking-copy'

interface BookedServiceCardProps {
  /**
   * Undefined when the service is not known: the card then shows a substitute name, and neither
   * badge nor deposit.
   */
  service: Service | undefined
  /**
   * Shown as the caller passes it; it is not read from the service, whose own price may differ.
   */
  price: number
  /** Lines without a text are left out; the deposit follows the last. */
  details: ServiceDetailLine[]
  trailing?: ReactNode
}

export function BookedServiceCard({ service, price, details, trailing }: BookedServiceCardProps) {
  const { isFeatured, depositLabel } = useServiceCardExtras()
  return (
    <ServiceCard
      name={service?.name ?? REVIEW_COPY.unknownService}
      badge={service && isFeatured(service.id) && SERVICE_CARD_COPY.featured}
      price={<Amount size="sm" value={price} />}
      details={[...details, { icon: Wallet, text: service && depositLabel(service) }].filter(({ text }) => text)}
      trailing={trailing}
    />
  )
}
