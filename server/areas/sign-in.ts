/*
 * Signs people in by a one-time code sent for their phone number, lets support staff into a
 * workspace through a single-use link, and renews or ends sessions. The send route writes a code
 * row per phone; the login route checks that row, counts wrong tries in it and records which
 * session it opened. Support login turns a stored link into a time-limited session for the
 * workspace's owner. These ways in end in openSession, which supplies the tokens of the answer.
 */
import { randomInt } from 'node:crypto'
import { z } from 'zod'
import type { OtpLoginResult, OtpSendResult, SessionTokens, SupportLoginResult } from '@/core/session/auth-api'
import { failure, ok, refuse, refuseTooMany } from '../platform/answers'
import { HOUR, MINUTE, SECOND } from '../platform/clock'
import { mobileField } from '../platform/input'
import { type Area, route } from '../platform/route'
import { hashOf, openSession, renewSession, sessionIdOf } from '../platform/tokens'
import { accounts, ensureAccount } from '../records/accounts'
import { members } from '../records/members'
import { sessions, signInCodes, supportCodes } from '../records/sessions'
import { profileOf } from './account'

const CODE_LIFE = 5 * MINUTE
const CODE_TRIES = 5
const PAUSE_AFTER_LAST_TRY = MINUTE
const SUPPORT_SESSION_LIFE = 2 * HOUR

const SIGN_IN_COPY = {
  wrongCode: 'کد تأیید درست نیست.',
  oldCode: 'این کد دیگر معتبر نیست. کد تازه بگیرید.',
  noTriesLeft: 'کد چند بار اشتباه وارد شد. یک دقیقهٔ دیگر کد تازه بگیرید.',
  deadSupportLink: 'این لینک ورود دیگر کار نمی‌کند؛ از پنل ادمین لینک تازه بسازید.',
}

/**
 * Rounded up, so a wait that is not over is never told as zero: 1.2 seconds left gives 2.
 */
const secondsUntil = (moment: number, now: number) => Math.ceil((moment - now) / SECOND)

const loginBody = z.object({
  phone: mobileField,
  code: z.string(),
  client: z.enum(['web', 'android']).default('web'),
  // Marketing data must never stand between somebody and their sign-in.
  source: z.record(z.string(), z.string().max(200)).optional().catch(undefined),
})

export const signInArea: Area = {
  routes: [
    route(
      'POST /v2/auth/otp/send',
      { need: 'public', body: z.object({ phone: mobileField }) },
      ({ store, now, settings, body: { phone } }) => {
        const earlier = store.findUnique(signInCodes, phone)
        // The login route treats the code as dead from expiresAt on, so at any moment a code is
        // either still usable or replaceable, never both.
        if (earlier && now < earlier.expiresAt) {
          // With no tries left, expiresAt marks the end of the pause, so asking again is refused
          // until then.
          if (earlier.triesLeft === 0) refuseTooMany(secondsUntil(earlier.expiresAt, now))
          return ok({ remainingTime: secondsUntil(earlier.expiresAt, now), reused: true } satisfies OtpSendResult)
        }
        // Padding keeps six digits for small draws: 42 becomes 000042.
        const code = settings.signInCode ?? String(randomInt(1_000_000)).padStart(6, '0')
        // Passing on the earlier id renews the phone's row. The old `opened` is left out, so a
        // login with the new code does not end the session of the previous one.
        store.put(signInCodes, { id: earlier?.id, phone, code, expiresAt: now + CODE_LIFE, triesLeft: CODE_TRIES })
        settings.log(`Sign-in code: ${code}`)
        return ok({ remainingTime: CODE_LIFE / SECOND, reused: false } satisfies OtpSendResult)
      },
    ),

    route('POST /v2/auth/otp/login', { need: 'public', body: loginBody }, (context) => {
      const { store, now, body, header } = context
      const sent = store.findUnique(signInCodes, body.phone)
      if (!sent || now >= sent.expiresAt) refuse(422, 'OTP_EXPIRED', SIGN_IN_COPY.oldCode)
      if (sent.triesLeft === 0) refuse(422, 'OTP_ATTEMPTS_EXCEEDED', SIGN_IN_COPY.noTriesLeft)
      // These two refusals are returned, not thrown: the try has to stay counted.
      if (sent.code !== body.code && sent.triesLeft === 1) {
        store.put(signInCodes, { ...sent, triesLeft: 0, expiresAt: now + PAUSE_AFTER_LAST_TRY })
        return failure(422, 'OTP_ATTEMPTS_EXCEEDED', SIGN_IN_COPY.noTriesLeft)
      }
      if (sent.code !== body.code) {
        store.put(signInCodes, { ...sent, triesLeft: sent.triesLeft - 1 })
        return failure(400, 'INVALID_OTP', SIGN_IN_COPY.wrongCode)
      }

      // A code stays valid after a login, so a client that lost the answer can repeat it. The
      // session opened the first time is removed, leaving one session per code.
      if (sent.opened) store.remove(sessions, sent.opened.sessionId)
      const account = ensureAccount(store, body.phone)
      // The first login already set hasSignedIn, so a repeat takes the remembered value; otherwise
      // a new account would be reported as an old one.
      const isNewAccount = sent.opened?.isNewAccount ?? !account.hasSignedIn
      if (!account.hasSignedIn) store.put(accounts, { ...account, hasSignedIn: true, signupSource: body.source })
      const device = { accountId: account.id, client: body.client, userAgent: header('User-Agent') ?? '' }
      const tokens = openSession(context, { ...device, supportUntil: null })
      store.put(signInCodes, { ...sent, opened: { sessionId: sessionIdOf(tokens.accessToken), isNewAccount } })
      return ok({
        ...tokens,
        isNewAccount,
        account: profileOf(store, account),
      } satisfies OtpLoginResult)
    }),

    route('POST /v2/auth/support-login', { need: 'public', body: z.object({ code: z.string() }) }, (context) => {
      const { store, now, body, header } = context
      const link = store.findUnique(supportCodes, hashOf(body.code))
      // Without a link the list is empty and owner is undefined, so an unknown code, an ownerless
      // workspace and an expired link all get the same refusal.
      const [owner] = link ? store.list(members, { workspaceId: link.forWorkspaceId, role: 'owner' }) : []
      if (!link || !owner || now >= link.expiresAt) refuse(400, 'INVALID_SUPPORT_CODE', SIGN_IN_COPY.deadSupportLink)

      // Removed before the session opens: a link works once.
      store.remove(supportCodes, link.id)
      // The same moment limits the session and is told to the client. A non-null supportUntil is
      // also how other areas recognise a support session.
      const supportUntil = now + SUPPORT_SESSION_LIFE
      const userAgent = header('User-Agent') ?? ''
      return ok({
        ...openSession(context, { accountId: owner.accountId, client: 'web', userAgent, supportUntil }),
        sessionExpiresAt: new Date(supportUntil).toISOString(),
        workspaceId: owner.workspaceId,
      } satisfies SupportLoginResult)
    }),

    route('POST /v2/auth/token/refresh', { need: 'public', body: z.object({ refreshToken: z.string() }) }, (context) =>
      ok(renewSession(context, context.body.refreshToken) satisfies SessionTokens),
    ),

    route('DELETE /v2/auth/token', { need: 'account' }, ({ store, session }) => {
      store.remove(sessions, session.id)
      return ok()
    }),
  ],
}
