// Sends one queued write, and says what its answer means.
import { isIdempotencyInProgressError } from '@/core/api/idempotency'
import { readFields } from '@/core/api/read-answer'
import { restPath } from '@/core/api/rest-path'
import { isAppError } from '@/core/errors/app-error'
import { isRecord } from '@/core/is-record'
import type { ApiAppointment, AppointmentCreateBody } from '@/features/calendar/appointment'
import { isBookedAsAsked } from '@/features/calendar/visit-of'
import { customerConflictOf } from '@/features/customers/customer'
import { appApi } from '../app-api'
import type { SyncRecord } from '../app-records'
import type { OutboxItem } from '../offline-store'

export interface Refused extends Pick<OutboxItem, 'status' | 'error'> {
  /** The customer who has this phone number already. What was booked for the refused one is hers. */
  existingId?: string
  /** Nothing tells yet whether the server is away, or breaks over this write alone. */
  isSuspect?: boolean
}

const REPLAY_COPY = {
  earlierStored: 'درخواست قبلی‌تان ثبت شده بود و تغییری که بعد از آن دادید ثبت نشد.',
}

type Outcome = { record: SyncRecord | undefined } | Refused

/** A server that is away answers every write alike. So does one that a single write brings down. */
const AWAY_STATUSES = [502, 503, 504]
/** After so many answers of a server that breaks over this one write, the others pass and the owner decides. */
const MOST_BREAKS = 5

async function send({ id, workspaceId, op, entityId, payload, createdAt }: OutboxItem): Promise<unknown> {
  const replay = (method: 'post' | 'put' | 'patch', path: string, body: unknown) =>
    appApi.replay(method, path, body, { workspaceId, key: id, createdAt })
  const { body, status, options, notes } = payload
  switch (op) {
    case 'appointment.create':
      return replay('post', '/appointments', body)
    case 'appointment.status':
      return replay('patch', restPath`/appointments/${entityId}/status`, { ...options, status, workspaceId })
    case 'appointment.notes':
      return replay('put', restPath`/appointments/${entityId}`, { notes, workspaceId })
    case 'customer.create': {
      const path = `${restPath`/customers/workspaces/${workspaceId}`}?workspaceId=${encodeURIComponent(workspaceId)}`
      return readFields(await replay('post', path, body)).customer
    }
  }
}

function judge({ op, payload, error }: OutboxItem, failure: unknown): Outcome {
  const tryAgain: Refused = { status: 'pending', error }
  if (!isAppError(failure) || failure.isNetworkError || isIdempotencyInProgressError(failure)) return tryAgain
  const { statusCode: status = null, code = null, message, apiError } = failure
  // The end of a session is no verdict on the write, which waits for the same person's next sign-in.
  if (status === 401 || status === 429) return tryAgain

  const details = apiError?.error?.details
  const breaks = (error?.breaks ?? 0) + 1
  // Half an answer, or a Wi-Fi's sign-in page, may come from anybody on the way.
  const isAnybodys = (status === null && !apiError) || AWAY_STATUSES.includes(status ?? 0)
  if (isAnybodys && breaks < MOST_BREAKS) return { ...tryAgain, isSuspect: true }
  if (isAnybodys || (status !== null && status >= 500)) {
    return { status: breaks < MOST_BREAKS ? 'pending' : 'failed', error: { status, code, message, details, breaks } }
  }
  // The visit has that status already: the first request did arrive, or the server confirmed the booking by itself.
  if (code === 'APPOINTMENT_STATUS_TRANSITION_INVALID' && readFields(details).from === payload.status) {
    return { record: undefined }
  }
  return {
    status: status === 409 && code === 'APPOINTMENT_TIME_CONFLICT' ? 'conflict' : 'failed',
    error: { status, code, message, details },
    existingId: (op === 'customer.create' && customerConflictOf(failure)?.customerId) || undefined,
  }
}

/** As the server stores a text. A phone's keyboard ends a suggested name with a space. */
const trimmed = (text: unknown) => String(text ?? '').trim()

/**
 * A repeated key is answered with what the first try has stored, which the owner may have corrected since. Nobody knows
 * what became of that record meanwhile, so it is hers to correct.
 */
function withoutCorrection({ op, payload }: OutboxItem, answer: SyncRecord): Refused | null {
  const { body = {}, record, isCorrected } = payload
  if (!isCorrected) return null
  const { id, orderId } = answer
  const stored = { ...record, ...answer }
  const isVisit = op === 'appointment.create'
  const isAsSent = isVisit
    ? isBookedAsAsked(stored as unknown as ApiAppointment, body as unknown as AppointmentCreateBody)
    : Object.entries(body).every(([field, sent]) => trimmed(stored[field]) === trimmed(sent))
  if (isAsSent) return null
  const details = isVisit ? { orderId } : { customerId: id }
  const error = { status: null, code: null, message: REPLAY_COPY.earlierStored, details }
  return { status: 'failed', error, existingId: String(id) }
}

/** Never rejects. */
export const replayItem = (item: OutboxItem): Promise<Outcome> =>
  send(item).then(
    (answer) => (isRecord(answer) ? (withoutCorrection(item, answer) ?? { record: answer }) : { record: undefined }),
    (failure) => judge(item, failure),
  )
