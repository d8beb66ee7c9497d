import { handleApiError } from '@/core/api/handle-api-error'
import { errorCodeOf, isAppError, statusOf } from '@/core/errors/app-error'
import { CLIENT_COPY } from './client-copy'

export const NOT_SET_UP = 'WORKSPACE_ONLINE_NOT_SETUP'

/** A failure that fits every field given. Without a `text` it is told in the server's own words. */
interface KnownFailure {
  status?: number
  code?: string
  text?: string
}

const WORDED_STATUSES = [400, 404, 409]

/** For writes: the shared client would toast a refusal before `wording` has looked at it. */
export const UNANNOUNCED = { _silentStatuses: WORDED_STATUSES }

const INVALID = { status: 400, code: 'VALIDATION_ERROR' }
const NO_PAGE = { status: 404, text: CLIENT_COPY.noPage }
const NOT_ENROLLED = { code: NOT_SET_UP, text: CLIENT_COPY.notSetUp }
const GALLERY_FULL = { status: 400, code: 'GALLERY_LIMIT_REACHED', text: CLIENT_COPY.galleryFull }

/** The first that fits is told. */
export const KNOWN_FAILURES = {
  update: [
    { status: 402, text: CLIENT_COPY.notSetUp },
    NOT_ENROLLED,
    { status: 400, code: 'NO_FIELDS_TO_UPDATE', text: CLIENT_COPY.noFields },
    { status: 400, code: 'SLUG_ALREADY_EXISTS', text: CLIENT_COPY.slugTaken },
    INVALID,
  ],
  theme: [NOT_ENROLLED, NO_PAGE, { status: 400 }],
  deleteLogo: [NOT_ENROLLED, { status: 404, text: CLIENT_COPY.noLogo }, { status: 400 }],
  heroTicket: [INVALID],
  confirmHero: [INVALID, NO_PAGE],
  deleteHero: [{ status: 404, text: CLIENT_COPY.noHero }],
  galleryTicket: [GALLERY_FULL, INVALID, NO_PAGE],
  confirmPhoto: [
    GALLERY_FULL,
    { status: 400, code: 'IMAGE_ALREADY_EXISTS', text: CLIENT_COPY.photoExists },
    INVALID,
    NO_PAGE,
  ],
  gallery: [NO_PAGE],
  deletePhoto: [{ status: 404, text: CLIENT_COPY.noPhoto }],
} satisfies Record<string, KnownFailure[]>

function textOf(error: unknown, known: KnownFailure[]) {
  if (!isAppError(error)) return undefined
  const fits = ({ status = error.statusCode, code = errorCodeOf(error) }: KnownFailure) =>
    status === error.statusCode && code === errorCodeOf(error)
  const failure = known.find(fits)
  return failure && (failure.text ?? error.apiError?.error?.message)
}

/** Hands a failure that no table words to the global handler, which an `UNANNOUNCED` write has kept it from. */
export async function passOn(error: unknown): Promise<never> {
  if (isAppError(error) && WORDED_STATUSES.includes(error.statusCode ?? 0)) error.silent = false
  await handleApiError(error)
  throw error
}

/** A known failure, which `getErrorMessage` words as well. */
const failureWith = (text: string, cause: unknown) =>
  Object.assign(new Error(text, { cause }), { api: { success: false, error: { message: text } } })

/** A known failure becomes a plain error with its text, for the screen to tell; any other stays the `AppError` it is. */
export async function wording<Result>(known: KnownFailure[], request: () => Promise<Result>): Promise<Result> {
  try {
    return await request()
  } catch (error) {
    const text = textOf(error, known)
    if (text) throw failureWith(text, error)
    return passOn(error)
  }
}

/** For the `catch` of a deletion: a picture that an earlier try or a colleague has deleted is deleted all the same. */
export function unlessGone(error: unknown): undefined {
  if (!(error instanceof Error && statusOf(error.cause) === 404)) throw error
}
