import { EarlierStored } from '@/core/api/earlier-record'
import type { Intent } from '@/core/api/intent'
import { waitsInOutbox } from '@/device/offline-store'
import { getHeldChoice, NO_CREDIT } from '@/features/automations/credit-choice'
import { customerCreditsApi } from '@/features/automations/customer-credits-api'
import type { Appointment } from '../appointment'
import { appointmentsApi } from '../appointments-api'
import { visitOf } from '../visit-of'
import type { AppointmentFormValues } from './appointment-schema'
import { toCreateBody } from './booking-draft'

/** Books a visit once, however often it is tried, with whatever was corrected between two tries. */
export function bookVisit(
  workspaceId: string,
  values: AppointmentFormValues,
  intent: Intent,
  onBooked: (visit: Appointment) => Promise<void>,
) {
  const body = toCreateBody(values)
  /** The visit does not tell its credit. */
  const heldCredit = async ({ customerId, orderId }: Appointment) =>
    getHeldChoice(await customerCreditsApi.getCustomerCredits(workspaceId, customerId), orderId)

  return intent.send(
    { ...visitOf(body, body), credit: values.credit ?? NO_CREDIT },
    async (idempotencyKey, isCorrected) => {
      const booked = await appointmentsApi.createAppointment(workspaceId, body, { idempotencyKey, isCorrected })
      await onBooked(booked)
      return booked
    },
    {
      async read(booked) {
        // Of what waits in the outbox the server knows nothing: it would be booked a second time.
        if (waitsInOutbox(booked.id)) return booked
        const visit = await appointmentsApi.getAppointmentById(workspaceId, booked.id)
        return visit.status === 'cancelled' ? null : visit
      },
      valuesOf: async (booked, { credit }) => ({
        ...visitOf(booked, body),
        credit: credit === undefined || !booked.orderId ? credit : await heldCredit(booked),
      }),
      // A colleague may have moved the visit meanwhile, or completed it: then it stays as it is.
      update(booked, missing) {
        if (booked.status === 'completed') throw new EarlierStored(booked)
        return appointmentsApi.updateAppointment(workspaceId, booked.id, { ...missing, sendNotif: body.sendNotif })
      },
      fixed: ['customerId', 'services', 'credit'],
    },
  )
}
