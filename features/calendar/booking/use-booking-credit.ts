import { useEffect } from 'react'
import useSWR from 'swr'
import { computedFrom } from '@/core/follow-changes'
import { getChoiceDiscount, getChoiceOption, NO_CREDIT } from '@/features/automations/credit-choice'
import { customerCreditsApi } from '@/features/automations/customer-credits-api'
import { useAppointmentFormContext } from './appointment-form-context'

// Each form asks anew, since any booking may have taken a credit, but only once: after a lost answer its own booking
// holds the credit, and dropping the choice would make the next try a second booking.
computedFrom(null, 'credit-options')

/** The credit that the customer could spend on this visit. A choice that is not on offer any more is dropped. */
export function useBookingCredit() {
  const { formId, workspaceId, selectedCustomer, startTime, watchedServices, credit, setCredit } =
    useAppointmentFormContext()
  const services = watchedServices.flatMap(({ serviceId, price }) => (serviceId ? { serviceId, price } : []))
  const servicesKey = services.map(({ serviceId, price }) => `${serviceId}:${price}`).join('|')
  const key =
    selectedCustomer && servicesKey
      ? (['credit-options', workspaceId, selectedCustomer.id, startTime, servicesKey, formId] as const)
      : null

  const { data, error, isLoading } = useSWR(
    key,
    ([, , customerId]) => customerCreditsApi.getOptions(workspaceId, { customerId, startTime, services }),
    { keepPreviousData: true },
  )
  const options = key ? data : undefined

  const isAnswered = !isLoading && Boolean(options ?? error)
  const isVoid = credit !== NO_CREDIT && isAnswered && !getChoiceOption(options, credit)?.selectable
  useEffect(() => {
    if (isVoid) setCredit(NO_CREDIT)
  }, [isVoid])

  return { isActive: key !== null, options, isLoading, discount: getChoiceDiscount(options, credit) }
}
