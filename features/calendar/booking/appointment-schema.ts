/*
 * Holds the rules a booking must meet before it is sent, and turns the errors of a refused one
 * into a text for the user. The form's types are derived from the schema, so a changed rule
 * changes them too. Messages come from the copy file; the summary words some of them anew, because
 * it is read away from the fields.
 */
import type { FieldErrors } from 'react-hook-form'
import * as z from 'zod/mini'
import { appointmentMinutes } from '../appointment'
import { RULE_COPY, SUMMARY_COPY } from './booking-copy'

/**
 * The limit is also written out in RULE_COPY.manyServices, as is the 500 of the notes in longNote;
 * change them together.
 */
const MAX_SERVICES = 10

const noteSchema = z.optional(z.string().check(z.maxLength(500, RULE_COPY.longNote)))
/**
 * The message is given twice so that a missing value and an empty text read the same.
 */
const filled = (message: string) => z.string(message).check(z.minLength(1, message))

/**
 * Coercion accepts the text of an input. An empty price becomes 0 and fails the minimum, while
 * letters become NaN and get the message about numbers.
 */
const serviceRowSchema = z.object({
  serviceId: filled(RULE_COPY.service),
  /** Empty: any free member. */
  staffId: z.optional(z.string()),
  price: z.coerce.number<number>(RULE_COPY.priceNotNumber).check(z.gte(1, RULE_COPY.price)),
  duration: z.coerce.number<number>(RULE_COPY.duration).check(z.gte(1, RULE_COPY.duration)),
  notes: noteSchema,
})

export const appointmentSchema = z
  .object({
    customerId: filled(RULE_COPY.customer),
    startTime: filled(RULE_COPY.start),
    endTime: filled(RULE_COPY.end),
    notes: noteSchema,
    services: z
      .array(serviceRowSchema)
      .check(z.minLength(1, RULE_COPY.noServices), z.maxLength(MAX_SERVICES, RULE_COPY.manyServices)),
    sendNotif: z._default(z.boolean(), true),
    credit: z.optional(z.string()),
  })
  .check(z.refine((values) => appointmentMinutes(values) > 0, { path: ['endTime'], error: RULE_COPY.endBeforeStart }))

/**
 * The input is what the form holds, where sendNotif may still be absent; in the output the default
 * has filled it.
 */
export type AppointmentFormInput = z.input<typeof appointmentSchema>
export type AppointmentFormValues = z.output<typeof appointmentSchema>
export type ServiceRow = z.output<typeof serviceRowSchema>

type Errors = FieldErrors<AppointmentFormInput>

/** react-hook-form files an error of a whole list under `root` once the list has registered fields. */
export const serviceListError = ({ services }: Errors) => services?.message ?? services?.root?.message

function serviceProblems(errors: Errors) {
  const listError = serviceListError(errors)
  // An error of the whole list, such as eleven services, stands alone; the rows are looked at only
  // without one.
  if (listError) return [listError]
  const rows: (FieldErrors<ServiceRow> | undefined)[] = Array.isArray(errors.services) ? errors.services : []
  return rows.flatMap((row, index) =>
    [row?.serviceId && RULE_COPY.service, row?.price && SUMMARY_COPY.price, row?.duration && RULE_COPY.duration].map(
      (problem) => problem && SUMMARY_COPY.row(index + 1, problem),
    ),
  )
}

/** Why a submit was refused, for the last step, from which the fields at fault cannot be seen. */
export function summarizeErrors(errors: Errors): string {
  const problems = [
    errors.customerId && SUMMARY_COPY.customer,
    errors.startTime && RULE_COPY.start,
    errors.endTime && SUMMARY_COPY.end,
    ...serviceProblems(errors),
  ].filter(Boolean)
  // Some errors have no line here, such as a note that is too long. The user is then sent back to
  // the earlier steps instead of getting a heading with nothing under it.
  if (problems.length === 0) return SUMMARY_COPY.withoutLines
  return [SUMMARY_COPY.heading, ...problems.map((problem) => `• ${problem}`)].join('\n')
}
