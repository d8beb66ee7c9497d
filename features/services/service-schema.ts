/*
 * Checks the values of a service and turns them into the shape that is sent. Single fields are
 * checked first by `fields`; `serviceSchema` adds the price limits, which depend on the price type
 * and are reported under `estimatedPrice`. `toServiceInput` takes the checked values, fills in
 * defaults and drops what does not apply.
 */
import * as z from 'zod/mini'
import { PRICE_TYPES, type ServiceInput } from './service'

const SERVICE_RULE_COPY = {
  nameTooShort: 'نام خدمت باید حداقل ۲ کاراکتر باشد',
  nameTooLong: 'نام خدمت نباید بیشتر از ۱۰۰ کاراکتر باشد',
  descriptionTooLong: 'توضیحات نباید بیشتر از ۱۰۰۰ کاراکتر باشد',
  durationTooShort: 'مدت زمان باید حداقل ۱ دقیقه باشد',
  durationTooLong: 'مدت زمان نباید بیشتر از ۲۴ ساعت (۱۴۴۰ دقیقه) باشد',
  unknownPriceType: 'نوع قیمت باید «ثابت»، «شروع از» یا «حضوری» باشد',
  noCategory: 'دسته را انتخاب کنید.',
  negativePrice: 'قیمت نمی‌تواند منفی باشد',
  priceTooHigh: 'قیمت نباید بیشتر از ۱۰۰ میلیون تومان باشد',
}

/**
 * Inclusive: 100,000,000 passes and 100,000,001 does not.
 */
const MAX_PRICE = 100_000_000

/**
 * Whole minutes from 0 up. Zero is a value of its own, distinct from null; a missing value also
 * passes, and `toServiceInput` turns it into null.
 */
const overrideMinutes = z.optional(z.nullable(z.int().check(z.gte(0))))

/**
 * `estimatedPrice` has no range here, because its limits need `priceType` as well. It must still
 * be a number, even for a price told in person.
 */
const fields = z.object({
  name: z.string().check(
    z.refine((name) => name.length >= 2, SERVICE_RULE_COPY.nameTooShort),
    z.refine((name) => name.length <= 100, SERVICE_RULE_COPY.nameTooLong),
  ),
  description: z.optional(
    z.string().check(z.refine((text) => text.length <= 1000, SERVICE_RULE_COPY.descriptionTooLong)),
  ),
  estimatedDuration: z
    .number(SERVICE_RULE_COPY.durationTooShort)
    .check(z.gte(1, SERVICE_RULE_COPY.durationTooShort), z.lte(1440, SERVICE_RULE_COPY.durationTooLong)),
  priceType: z.enum(PRICE_TYPES, SERVICE_RULE_COPY.unknownPriceType),
  estimatedPrice: z.number(SERVICE_RULE_COPY.priceTooHigh),
  megaCategoryId: z.guid(SERVICE_RULE_COPY.noCategory),
  onlineBookable: z.optional(z.boolean()),
  minNoticeMinutes: overrideMinutes,
  bufferAfterMinutes: overrideMinutes,
  isActive: z.optional(z.boolean()),
})

/** The rules of a service, for its form and for the local server. A price told in person is not checked. */
export const serviceSchema = fields.check(
  z.refine(({ priceType, estimatedPrice }) => priceType === 'in_person' || estimatedPrice >= 0, {
    path: ['estimatedPrice'],
    error: SERVICE_RULE_COPY.negativePrice,
  }),
  z.refine(({ priceType, estimatedPrice }) => priceType === 'in_person' || estimatedPrice <= MAX_PRICE, {
    path: ['estimatedPrice'],
    error: SERVICE_RULE_COPY.priceTooHigh,
  }),
)

/**
 * Taken from the schema, so a field changed there changes here and in `toServiceInput`.
 */
export type ServiceValues = z.output<typeof serviceSchema>

/** The values as they are sent and stored. */
export function toServiceInput({ description, ...values }: ServiceValues): ServiceInput {
  // A description of spaces alone trims to an empty text, and the spread below then adds no key at
  // all. "  cut " is sent as "cut". An in-person price is set to 0 whatever was typed, while a
  // missing `onlineBookable` becomes true.
  const text = description?.trim()
  return {
    ...values,
    ...(text && { description: text }),
    estimatedPrice: values.priceType === 'in_person' ? 0 : values.estimatedPrice,
    onlineBookable: values.onlineBookable ?? true,
    minNoticeMinutes: values.minNoticeMinutes ?? null,
    bufferAfterMinutes: values.bufferAfterMinutes ?? null,
  }
}
