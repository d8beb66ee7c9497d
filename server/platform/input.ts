import type { IncomingMessage } from 'node:http'
import { z } from 'zod'
import { wireToInstant } from '@/core/dates/tehran'
import { MOBILE_PATTERN, PHONE_RULE } from '@/core/phone'
import { PLATFORM_COPY, refuse } from './answers'

export const JSON_LIMIT = 2 * 1024 * 1024
export const UPLOAD_LIMIT = 20 * 1024 * 1024

export async function readBytes(request: IncomingMessage, limit: number) {
  const chunks: Buffer[] = []
  let size = 0
  // Read to the end even past the limit: a sender that is cut off sees a network failure, not the refusal.
  for await (const chunk of request as AsyncIterable<Buffer>) {
    size += chunk.length
    if (size <= limit) chunks.push(chunk)
  }
  if (size > limit) refuse(413, 'PAYLOAD_TOO_LARGE', PLATFORM_COPY.tooLarge)
  return Buffer.concat(chunks)
}

const isShallow = (value: unknown, levels = 32): boolean =>
  typeof value !== 'object' ||
  !value ||
  (levels > 0 && Object.values(value).every((item) => isShallow(item, levels - 1)))

/** Whatever the content type says: beacons send their JSON as text/plain. No body reads as an empty object. */
export function readJson(bytes: Buffer): unknown {
  try {
    const value = bytes.length ? JSON.parse(bytes.toString('utf8')) : {}
    // What is nested thousands deep can be parsed but not written again.
    if (isShallow(value)) return value
  } catch {}
  refuse(400, 'VALIDATION_ERROR', PLATFORM_COPY.invalid)
}

/** A rule's own Persian message becomes the refusal's text; the details name each field at fault. */
export function readInput<Schema extends z.core.$ZodType>(schema: Schema, value: unknown): z.output<Schema> {
  const result = z.safeParse(schema, value, { error: () => PLATFORM_COPY.invalid })
  if (result.success) return result.data
  const details = result.error.issues.map(({ path, message }) => ({ field: path.join('.'), message }))
  refuse(400, 'VALIDATION_ERROR', details[0]?.message ?? PLATFORM_COPY.invalid, details)
}

/** Spread into a query schema; the result fits `paginate`. */
export const pageFields = (defaultLimit: number) => ({
  page: z.coerce.number().int().min(1).default(1),
  limit: z.coerce.number().int().min(1).max(200).default(defaultLimit),
})

/** Whole toman. */
export const moneyField = z.int().min(0).max(100_000_000_000, PLATFORM_COPY.tooMuchMoney)

export const mobileField = z.string().regex(MOBILE_PATTERN, PHONE_RULE)

/** "true" or "false" in a query. */
export const flagField = z.stringbool()

/** A Jalali day that exists, "1405-08-18". */
export const dayField = z.string().refine((text) => text.length === 10 && wireToInstant(text) !== null)

/** A Jalali date-time that exists, with the seconds filled in. */
export const dateTimeField = z
  .string()
  .refine((text) => text.length >= 16 && wireToInstant(text) !== null)
  .transform((text) => (text.length === 16 ? `${text}:00` : text))

/** "9:30", "09:30" or "09:30:00", read as "09:30". */
export const timeField = z
  .string()
  .regex(/^([01]?\d|2[0-3]):[0-5]\d(:[0-5]\d)?$/)
  .transform((text) => text.split(':', 2).join(':').padStart(5, '0'))
