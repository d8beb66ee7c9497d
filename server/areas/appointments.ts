/*
 * Declares the workspace's routes for appointments and hands the work to the books. A handler
 * resolves the ids in the input to records, passes them on with an act built from the request's
 * context, and turns the resulting appointment into the answer. Moves and status changes also
 * watch the texts of the visit's order while they run, to report whether the customer was texted.
 * The area also registers the online booking commands and lets requests expire when due work is
 * settled.
 */
import { z } from 'zod'
import type { ApiAppointment } from '@/features/calendar/appointment'
import { APPOINTMENT_STATUSES, CANCEL_REASONS } from '@/features/calendar/appointment-status'
import { actOf, systemAct } from '../books/act'
import { book, changeAppointmentNotes, changeStatus, expireRequests, reschedule } from '../books/appointments'
import { freeSlots } from '../books/availability'
import { watchTexts } from '../books/customer-texts'
import { deleteOrder } from '../books/orders'
import { ok, paginate } from '../platform/answers'
import { dateTimeField, dayField, pageFields } from '../platform/input'
import { type Area, route } from '../platform/route'
import { appointments, byStart } from '../records/appointments'
import { customers } from '../records/customers'
import { orders } from '../records/orders'
import { services } from '../records/services'
import { bookOnlineCommand, cancelOnlineCommand } from './customer-commands'
import { appointmentAnswer } from './visit-answers'
import { creditChoiceOf, creditFields, lineOf, linesField, notesField } from './visit-input'
import { isBetweenDays } from './wire-times'

/**
 * Either day may be left out, and so may the status. Pages hold 20 visits unless the query asks
 * otherwise.
 */
const listQuery = z.object({
  startDate: dayField.optional(),
  endDate: dayField.optional(),
  status: z.enum(APPOINTMENT_STATUSES).optional(),
  ...pageFields(20),
})

const spanFields = { startTime: dateTimeField, endTime: dateTimeField }
const sendNotif = z.boolean().optional()

const bookingBody = creditFields.extend({
  ...spanFields,
  customerId: z.string(),
  services: linesField,
  notes: notesField.optional(),
  sendNotif,
})

/**
 * Each field may be missing. The handler fills the gaps from the stored visit, so a request can
 * change the end or the notes alone.
 */
const changesBody = z.object({ ...spanFields, notes: notesField, sendNotif }).partial()

const statusBody = z.object({
  status: z.enum(APPOINTMENT_STATUSES),
  cancelReason: z.enum(CANCEL_REASONS).nullish(),
  sendNotif,
  waiveDeposit: z.boolean().optional(),
})

export const appointmentsArea: Area = {
  routes: [
    // Staff too see everybody's visits: whoever answers the phone books for a colleague.
    route('GET /appointments', { need: 'member', query: listQuery }, ({ store, workspace, query }) => {
      // The status is narrowed by the store, the days afterwards by the start of the visit, so a
      // visit belongs to the day it starts on.
      const found = store
        .list(appointments, { status: query.status, workspaceId: workspace.id })
        .filter((one) => isBetweenDays(one.startTime, query.startDate, query.endDate))
      // Sorting has to come before paging, or each page would be in order only within itself. The
      // array is the filter's own, so sorting it in place disturbs nothing else.
      const { items, pagination } = paginate(found.sort(byStart), query)
      return ok({ data: items.map((one) => appointmentAnswer(store, one)), pagination })
    }),

    route(
      'GET /appointments/available-slots',
      { need: 'member', query: z.object({ date: dayField, serviceId: z.string() }) },
      ({ store, now, query, find }) =>
        ok({ slots: freeSlots(store, find(services, query.serviceId), query.date, now) }),
    ),

    route('GET /appointments/:id', { need: 'member', record: appointments }, ({ store, record }) =>
      ok(appointmentAnswer(store, record)),
    ),

    route('POST /appointments', { need: 'member', keyed: true, body: bookingBody }, (context) => {
      const { store, body, find, header } = context
      // The body is spread first and the resolved records are added beside its ids. Only the
      // presence of the offline header counts, not its value: a visit made offline must find its
      // time free, while others may overlap.
      const appointment = book(actOf(context), {
        ...body,
        customer: find(customers, body.customerId),
        lines: body.services.map((line) => lineOf(find, line)),
        credit: creditChoiceOf(find, body),
        mustBeFree: header('X-Offline-Created-At') !== undefined,
      })
      return ok(appointmentAnswer(store, appointment))
    }),

    route('PUT /appointments/:id', { need: 'member', record: appointments, body: changesBody }, (context) => {
      const { store, record, body } = context
      // The defaults apply to fields that are absent. With only an end of 20:00 sent, the stored
      // start and notes are used again.
      const { startTime = record.startTime, endTime = record.endTime, notes = record.notes } = body
      // The watch has to begin before the move, so that a text sent by the move itself is noticed
      // when isTexted is asked afterwards.
      const isTexted = watchTexts(store, record.orderId)
      // Gives back the very same record when the span is unchanged, which the identity check below
      // relies on to recognise a repeat.
      const moved = reschedule(actOf(context), record, { startTime, endTime }, body.sendNotif)
      // The notes are changed on the moved visit. Starting from the old record would carry on with
      // the span from before the move.
      const answer = appointmentAnswer(store, changeAppointmentNotes(actOf(context), moved, notes))
      // A repeated move changes nothing, and its SMS may have gone out at first.
      return ok(moved === record ? answer : ({ ...answer, customerTexted: isTexted() } satisfies ApiAppointment))
    }),

    route(
      'PATCH /appointments/:id/status',
      { need: 'member', keyed: true, record: appointments, body: statusBody },
      (context) => {
        const { store, record, body } = context
        // Started before the status changes, as with a move. Here the answer carries
        // customerTexted in each successful case.
        const isTexted = watchTexts(store, record.orderId)
        const answer = appointmentAnswer(store, changeStatus(actOf(context), record, body))
        return ok({ ...answer, customerTexted: isTexted() } satisfies ApiAppointment)
      },
    ),

    route('DELETE /appointments/:id', { need: 'admin', record: appointments }, (context) => {
      // The deletion goes through the order that the visit is linked to, and it asks for an admin
      // where the other routes ask for a member.
      deleteOrder(actOf(context), context.store.linked(orders, context.record.orderId))
      return ok()
    }),
  ],
  commands: [bookOnlineCommand, cancelOnlineCommand],
  // Runs without a request, so the act is the system's and not a member's.
  settleDue: (store, workspaceId, now) => expireRequests(systemAct(store, now), workspaceId),
}
