/*
 * Checks the fields of the public page in three separate schemas: slug with status, the about
 * text, and the address with its map point. The address schema adds rules across pairs of fields
 * to the checks on single ones.
 */
import * as z from 'zod/mini'

export const SLUG_MIN = 3
export const ADDRESS_MAX = 500

/**
 * The numbers in these texts repeat `SLUG_MIN`, the slug's limit of 50 and `ADDRESS_MAX`, so a
 * changed limit needs its text changed too.
 */
const SCHEMA_COPY = {
  slugShort: 'حداقل ۳ کاراکتر',
  slugLong: 'حداکثر ۵۰ کاراکتر',
  slugSigns: 'فقط حروف انگلیسی، اعداد، خط تیره و زیرخط مجاز است',
  status: 'وضعیت درست نیست.',
  addressLong: 'حداکثر ۵۰۰ کاراکتر',
  point: 'موقعیت روی نقشه درست نیست.',
  halfPlace: 'اگر استان یا شهر انتخاب شود، هر دو باید انتخاب شوند',
  halfPoint: 'اگر عرض یا طول جغرافیایی وارد شود، هر دو باید وارد شوند',
}

export const workspaceOnlineSlugSchema = z.object({
  slug: z
    .string()
    .check(
      z.minLength(SLUG_MIN, SCHEMA_COPY.slugShort),
      z.maxLength(50, SCHEMA_COPY.slugLong),
      z.regex(/^[a-z0-9_-]+$/, SCHEMA_COPY.slugSigns),
    ),
  status: z.enum(['active', 'inactive'], SCHEMA_COPY.status),
})

export const workspaceOnlineAboutSchema = z.object({ about: z.nullish(z.string()) })

/**
 * Null and undefined pass, and the limits themselves are allowed: `degrees(90)` takes -90 to 90.
 */
const degrees = (limit: number) =>
  z.nullish(z.number().check(z.gte(-limit, SCHEMA_COPY.point), z.lte(limit, SCHEMA_COPY.point)))

/**
 * Province and city must be both filled or both empty, and an empty string counts as empty.
 * Coordinates are compared by type because 0 is a real one: latitude 0 with longitude null gives
 * true against false, and the error lands on `longitude`.
 */
export const workspaceOnlineAddressSchema = z
  .object({
    province: z.nullish(z.string()),
    city: z.nullish(z.string()),
    address: z.nullish(z.string().check(z.maxLength(ADDRESS_MAX, SCHEMA_COPY.addressLong))),
    latitude: degrees(90),
    longitude: degrees(180),
  })
  .check(
    z.refine(({ province, city }) => !province === !city, { error: SCHEMA_COPY.halfPlace, path: ['city'] }),
    z.refine(({ latitude, longitude }) => (typeof latitude === 'number') === (typeof longitude === 'number'), {
      error: SCHEMA_COPY.halfPoint,
      path: ['longitude'],
    }),
  )
