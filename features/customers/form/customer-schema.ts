/*
 * Zod rules for the customer form, used for both adding and editing. The base schema is built with
 * no known names; the update schema extends it and replaces both name fields with ones that also
 * accept the names the customer already has. Optional texts are held as an empty string rather
 * than undefined, so their checks let '' pass.
 */
import * as z from 'zod/mini'
import { startOfDay } from '@/core/dates/days'
import { MOBILE_PATTERN, PHONE_RULE } from '@/core/phone'
import { CUSTOMER_BIRTH_DATE_MIN, getCustomerBirthDateMax, parseCustomerBirthDateValue } from '../customer'
import { CUSTOMER_RULE_COPY } from './form-copy'

/**
 * Both ends count as inside. The upper end is worked out at each check, not once at load.
 * Unreadable text gives false here too.
 */
function isWithinALifetime(text: string) {
  const day = parseCustomerBirthDateValue(text)
  return day !== undefined && day >= startOfDay(CUSTOMER_BIRTH_DATE_MIN) && day <= getCustomerBirthDateMax()
}

/**
 * Boolean() is needed because `holds` may return a value instead of a flag:
 * parseCustomerBirthDateValue gives a day or undefined.
 */
const emptyOr = (holds: (text: string) => unknown, message: string) =>
  z.refine<string>((text) => text === '' || Boolean(holds(text)), message)

/** An imported customer may have one name only: what was not typed here is not refused here. */
const name = (tooShort: string, tooLong: string, known?: string) =>
  z.string().check(
    z.refine((text) => text === known || text.length >= 2, tooShort),
    z.maxLength(50, tooLong),
  )

/**
 * Without a known name the comparison is with undefined, which no string equals, so two characters
 * are required. With a known last name of '', an empty field passes.
 */
const names = (known: { firstName?: string; lastName?: string } = {}) => ({
  firstName: name(CUSTOMER_RULE_COPY.firstNameShort, CUSTOMER_RULE_COPY.firstNameLong, known.firstName),
  lastName: name(CUSTOMER_RULE_COPY.lastNameShort, CUSTOMER_RULE_COPY.lastNameLong, known.lastName),
})

export const customerSchema = z.object({
  ...names(),
  phone: z.string().check(z.regex(MOBILE_PATTERN, PHONE_RULE)),
  email: z.prefault(z.string().check(emptyOr((text) => z.regexes.email.test(text), CUSTOMER_RULE_COPY.email)), ''),
  birthDate: z.prefault(
    z
      .string()
      .check(
        emptyOr(parseCustomerBirthDateValue, CUSTOMER_RULE_COPY.birthDateUnreadable),
        emptyOr(isWithinALifetime, CUSTOMER_RULE_COPY.birthDateRange),
      ),
    '',
  ),
  notes: z.prefault(z.string().check(z.maxLength(1000, CUSTOMER_RULE_COPY.notesLong)), ''),
})

export const updateCustomerSchema = (known: Parameters<typeof names>[0]) =>
  z.extend(customerSchema, { ...names(known), isActive: z.optional(z.boolean()) })

type UpdateSchema = ReturnType<typeof updateCustomerSchema>
/**
 * The prefaulted fields may be missing in the input, but are strings in the output.
 */
export type CustomerFormInput = z.input<UpdateSchema>
export type CustomerFormValues = z.output<UpdateSchema>
