/*
 * Answers the requests of a signed-in account about itself: reading and saving its profile,
 * listing and ending its sessions, and storing a device key on the session in use. The handlers
 * work on the `account` and `session` their route context hands over and write straight to the
 * store. Reading and saving both answer through the same profile builder, so the two shapes cannot
 * drift apart. A session ends by removal of its record.
 */
import { z } from 'zod'
import type { AccountProfile } from '@/core/session/account'
import type { DeviceSession } from '@/core/session/auth-api'
import { ok, refuse } from '../platform/answers'
import { flagField } from '../platform/input'
import { type Area, route } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { liveSessions } from '../platform/tokens'
import { type Account, accounts, fullNameOf } from '../records/accounts'
import { members } from '../records/members'
import { type Session, sessions } from '../records/sessions'
import { workspaces } from '../records/workspaces'

const ACCOUNT_COPY = {
  nameTooLong: 'نام و نام خانوادگی هر کدام حداکثر ۵۰ حرف است.',
  badEmail: 'ایمیل درست نیست.',
  deviceKeySet: 'کلید این دستگاه قبلاً ثبت شده است.',
  noSuchDevice: 'این دستگاه پیدا نشد.',
}

/**
 * The `satisfies` makes a new kind of client fail to compile until it has an audience here.
 */
const AUDIENCES = { web: 'kesh-web-client', android: 'kesh-android-client' } satisfies Record<Session['client'], string>

/**
 * Takes the account as stored, so a caller that has just changed it must pass the record `put`
 * gave back. Memberships of inactive workspaces stay in the list and are told apart by
 * `workspaceIsActive`.
 */
export function profileOf(store: Store, account: Stored<Account>): AccountProfile {
  const { id, phone, firstName, lastName, email } = account
  const workspaceMemberships = store.list(members, { accountId: id }).map(({ id, workspaceId, role }) => {
    const { name, isActive } = store.linked(workspaces, workspaceId)
    // This `id` is the membership's and shadows the account's outside the callback.
    return { id, workspaceId, role, workspaceName: name, workspaceIsActive: isActive }
  })
  return { id, phone, roles: ['user'], firstName, lastName, fullName: fullNameOf(account), email, workspaceMemberships }
}

function deviceOf(session: Stored<Session>, currentId: string): DeviceSession {
  return {
    jti: session.id,
    aud: AUDIENCES[session.client],
    // Only the app's sessions have one: the panel tells them from browsers by it.
    device: session.client === 'android' ? { lastSeenAt: new Date(session.lastSeenAt).toISOString() } : undefined,
    userAgent: session.userAgent,
    // The panel shows a browser's as its last use, so it is that of the newest tokens.
    issuedAt: new Date(session.lastSeenAt).toISOString(),
    isCurrent: session.id === currentId,
    isSupport: session.supportUntil !== null,
  }
}

/**
 * Trimming comes before the length check, so outer spaces don't count towards the 50. A name of
 * spaces alone turns into '' and then null, the same as a null that was sent.
 */
const nameField = z
  .string()
  .trim()
  .max(50, ACCOUNT_COPY.nameTooLong)
  .transform((name) => name || null)
  .nullable()

/**
 * A field that is left out stays out of the parsed body, so the spread on saving keeps the stored
 * value, while null overwrites it.
 */
const profileBody = z
  .object({
    firstName: nameField,
    lastName: nameField,
    email: z.email(ACCOUNT_COPY.badEmail).max(254, ACCOUNT_COPY.badEmail).nullable(),
  })
  .partial()

export const accountArea: Area = {
  routes: [
    route('GET /v2/auth/me', { need: 'account' }, ({ store, account }) => ok({ account: profileOf(store, account) })),

    route('PUT /v2/auth/me', { need: 'account', body: profileBody }, ({ store, account, body }) =>
      ok({ account: profileOf(store, store.put(accounts, { ...account, ...body })) }),
    ),

    route('GET /v2/auth/sessions', { need: 'account' }, ({ store, now, account, session }) => {
      const newestFirst = liveSessions(store, account.id, now)
        .reverse()
        .map((each) => deviceOf(each, session.id))
      // The sort is stable: the session in use moves to the front and the others keep their order.
      // With b in use, [c, b, a] becomes [b, c, a].
      return ok({ sessions: newestFirst.sort((a, b) => Number(b.isCurrent) - Number(a.isCurrent)) })
    }),

    route(
      'POST /v2/auth/device-key',
      { need: 'account', body: z.object({ publicKey: z.string().min(1).max(2048) }) },
      ({ store, session, body }) => {
        // A session takes a key once. A second request gets 409 even with the same key.
        if (session.deviceKey) refuse(409, 'DEVICE_KEY_ALREADY_SET', ACCOUNT_COPY.deviceKeySet)
        store.put(sessions, { ...session, deviceKey: body.publicKey })
        return ok()
      },
    ),

    route('DELETE /v2/auth/sessions/:jti', { need: 'account' }, ({ store, account, params }) => {
      // An unknown id gives undefined here, which differs from the account's id, so it gets the
      // same 404 as a session of somebody else. The session in use may be ended this way too.
      if (store.get(sessions, params.jti)?.accountId !== account.id)
        refuse(404, 'SESSION_NOT_FOUND', ACCOUNT_COPY.noSuchDevice)
      store.remove(sessions, params.jti)
      return ok()
    }),

    route(
      'DELETE /v2/auth/sessions',
      { need: 'account', query: z.object({ includeCurrentSession: flagField.default(false) }) },
      ({ store, account, session, query }) => {
        // Goes over the stored sessions of the account, not just those `liveSessions` would give.
        for (const { id } of store.list(sessions, { accountId: account.id })) {
          if (query.includeCurrentSession || id !== session.id) store.remove(sessions, id)
        }
        return ok()
      },
    ),
  ],
}
