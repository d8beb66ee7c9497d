export interface Pagination {
  page: number
  limit: number
  total: number
  pages: number
  totalPages: number
}

export interface PlainAnswer {
  status: number
  headers: Record<string, string>
  body: string | Uint8Array
}

export interface StreamEvent {
  /** Rises with every event of one stream. */
  id: number
  event: string
  data: unknown
  /** The stream ends after this event. */
  last?: boolean
}

export interface StreamAnswer {
  eventsAfter: (lastEventId: number | null, now: number) => StreamEvent[]
  /** For events that the clock brings: stores what has fallen due. Called many times a second while the stream is open. */
  advance?: (now: number) => void
}

export type Answer = PlainAnswer | StreamAnswer

export function json(status: number, body: unknown, headers: Record<string, string> = {}): PlainAnswer {
  return {
    status,
    headers: { 'Content-Type': 'application/json; charset=utf-8', ...headers },
    body: JSON.stringify(body),
  }
}

export const ok = (data: unknown = {}, pagination?: Pagination) => json(200, { success: true, data, pagination })

/** A server-sent event stream. `eventsAfter` is asked when it opens and again after every stored change. */
export const stream = (eventsAfter: StreamAnswer['eventsAfter'], advance?: StreamAnswer['advance']): StreamAnswer => ({
  eventsAfter,
  advance,
})

/** A failure envelope. Returned from a handler it keeps the handler's writes; most refusals want `refuse`. */
export function failure(
  status: number,
  code: string,
  message: string,
  fields?: object,
  headers?: Record<string, string>,
) {
  return json(status, { success: false, error: { code, message, ...fields } }, headers)
}

export class Refusal extends Error {
  constructor(
    readonly answer: PlainAnswer,
    /** What the answer tells the user. */
    readonly text?: string,
  ) {
    super(`refused with ${answer.status}`)
  }
}

/**
 * Ends the request and undoes its writes. The panel shows `message` only under 400, 409 and 422, and only when it has
 * no Latin letter. 401 is not on offer: it means a dead token and signs the user out.
 */
export function refuse(
  status: 400 | 402 | 403 | 404 | 409 | 413 | 422,
  code: string,
  message: string,
  details?: unknown,
): never {
  throw new Refusal(failure(status, code, message, { details }), message)
}

export function refuseTooMany(retryAfterSeconds: number): never {
  const headers = { 'Retry-After': String(retryAfterSeconds) }
  throw new Refusal(failure(429, 'RATE_LIMITED', PLATFORM_COPY.tooMany, {}, headers))
}

export function paginate<T>(all: T[], { page, limit }: { page: number; limit: number }) {
  const pages = Math.ceil(all.length / limit)
  const pagination: Pagination = { page, limit, total: all.length, pages, totalPages: pages }
  return { items: all.slice((page - 1) * limit, page * limit), pagination }
}

export const PLATFORM_COPY = {
  notFound: 'چیزی که خواستید پیدا نشد.',
  invalid: 'اطلاعات فرستاده‌شده درست نیست.',
  tooLarge: 'حجم اطلاعات فرستاده‌شده بیش از اندازه است.',
  tooMuchMoney: 'این مبلغ بیش از اندازه بزرگ است.',
  tooMany: 'درخواست‌ها زیاد شد. کمی بعد دوباره امتحان کنید.',
  duplicate: 'این مورد قبلاً ثبت شده است.',
  inProgress: 'همین درخواست در حال انجام است.',
  signedOut: 'ورودتان تمام شد؛ دوباره وارد شوید.',
  noAccess: 'به این مجموعه دسترسی ندارید.',
  wrongRole: 'نقش شما در این مجموعه اجازهٔ این کار را ندارد.',
  broken: 'مشکلی پیش آمد. دوباره امتحان کنید.',
}
