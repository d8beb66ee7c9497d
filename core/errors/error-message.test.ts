/*
 * Checks which text each kind of failure ends up as, from table rows that pair an input with its
 * expected text. `userFacingMessage` gets a bare status, message and code, while the other
 * functions get whole failures built by `envelope` and `refused`. `normalizeError` is tested last,
 * on thrown values of several shapes.
 */
import { expect, test } from 'vitest'
import { AppError, normalizeError } from './app-error'
import { ERROR_COPY, INLINE_ERROR_COPY } from './error-copy'
import { getApiErrorMessage, getErrorMessage, userFacingMessage } from './error-message'

const REASON = 'این ساعت پر است.'
const FALLBACK = 'نوبت ثبت نشد.'

const envelope = (message: string) => ({ success: false, error: { message, code: 'SLOT_TAKEN' } })
/**
 * The reason has to be in the envelope, because `getErrorMessage` reads `apiError.error.message`
 * and not the error's own message.
 */
const refused = (statusCode: number, message = REASON) =>
  new AppError(message, { statusCode, apiError: envelope(message) })

// A 500 hides its message only when the code is generic or absent. Two Latin letters in a row
// pass, as in "MB", but the three of "SMS" do not.
test.each([
  [500, REASON, 'INTERNAL_ERROR', ERROR_COPY.serverError],
  [500, REASON, undefined, ERROR_COPY.serverError],
  [500, ` ${REASON} `, 'DEPOSIT_NOT_FOUND', REASON],
  [400, 'Slot taken', 'SLOT_TAKEN', ERROR_COPY.unknown],
  [400, 'ارسال SMS نشد', 'SMS_FAILED', ERROR_COPY.unknown],
  [400, 'بیش از ۲ MB است', 'TOO_LARGE', 'بیش از ۲ MB است'],
  [403, 'Forbidden', 'FORBIDDEN', ERROR_COPY.forbidden],
])('status %i with %j and code %s reads %j', (status, message, code, text) =>
  expect(userFacingMessage(status, message, code)).toBe(text),
)

// Stricter than the table above: one Latin letter, or digits without a letter, gives the fallback.
// 403 and 503 are settled by status before the reason is looked at.
test.each([
  [refused(409), REASON],
  [refused(409, 'اتاق B پر است'), FALLBACK],
  [refused(409, '۱۲۳'), FALLBACK],
  [refused(403), INLINE_ERROR_COPY.notAllowed],
  [refused(503), ERROR_COPY.unknown],
  [new AppError('', { code: 'NETWORK_ERROR' }), INLINE_ERROR_COPY.offline],
  [new DOMException('', 'TimeoutError'), INLINE_ERROR_COPY.offline],
  [envelope(REASON), REASON],
  [new TypeError('x is undefined'), FALLBACK],
  [null, FALLBACK],
])('the text in place of failure %# is right', (error, text) => expect(getErrorMessage(error, FALLBACK)).toBe(text))

test('the server’s reason wins over the status where a screen asks for it', () => {
  expect(getApiErrorMessage(refused(403))).toBe(REASON)
  expect(getApiErrorMessage({ api: envelope('') }, FALLBACK)).toBe(FALLBACK)
})

// `toMatchObject` compares only the fields listed here.
test.each([
  [
    Object.assign(new Error(REASON), { api: envelope(REASON) }),
    { message: REASON, code: 'SLOT_TAKEN', statusCode: 400 },
  ],
  [Object.assign(new Error(), { isNetworkError: true }), { message: FALLBACK, code: 'NETWORK_ERROR', statusCode: 0 }],
  ['', { message: FALLBACK, code: 'STRING_ERROR' }],
  [{ message: REASON }, { message: REASON, code: 'OBJECT_ERROR' }],
  [null, { message: FALLBACK, code: 'UNKNOWN_ERROR', context: { originalError: null } }],
])('thrown value %# becomes an AppError', (value, facts) =>
  expect(normalizeError(value, FALLBACK)).toMatchObject(facts),
)
