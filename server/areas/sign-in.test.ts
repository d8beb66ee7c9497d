/*
 * Walks through signing in against a test platform whose clock the tests move: one-time codes,
 * token pairs, the list of sessions, support codes, the profile and device keys. The usual path is
 * send, read the code from the platform's control, log in, then call the account route with the
 * new access token to see whether the session still counts. That last call is itself a use of the
 * session, which matters wherever a lost answer may be repeated. The same unknown number is new in
 * two tests, so they count on a fresh start.
 */
import { describe, expect, test } from 'vitest'
import { MINUTE, SECOND } from '../platform/clock'
import { sessions } from '../records/sessions'
import { SAMPLE } from '../seed/sample'
import { outcomeOf, testClient, testPlatform } from '../testing'

/**
 * Collects the platform's log lines, since the code shows up there and not in the answer.
 */
const printed: string[] = []
const platform = testPlatform({ log: (line) => printed.push(line) })
const { owner, staff, businessA, businessB } = SAMPLE

const send = (phone: string) => platform.anonymous.post('/v2/auth/otp/send', { phone, role: 'user' })
const login = (phone: string, code: string) => platform.anonymous.post('/v2/auth/otp/login', { phone, code })
const refresh = (refreshToken: string) => platform.anonymous.post('/v2/auth/token/refresh', { refreshToken })
const device = ({ accessToken }: { accessToken: string }) => testClient(platform.origin, accessToken)
/**
 * Gives the outcome as text, such as 200 or 401 TOKEN_REVOKED, and counts as a use of the session.
 */
const whoAmI = async (tokens: { accessToken: string }) => outcomeOf(await device(tokens).get('/v2/auth/me'))

describe('the code', () => {
  test('is printed and never answered, stays the same while valid, and works once', async () => {
    const sent = await send(owner.phone)
    const code = await platform.control.codeFor(owner.phone)
    expect(sent.data).toEqual({ remainingTime: 300, reused: false })
    expect(printed.at(-1)).toBe(`Sign-in code: ${code}`)

    await platform.control.advance(2 * MINUTE)
    const { reused, remainingTime } = (await send(owner.phone)).data
    // After two of the five minutes about 180 seconds remain; rounding up to 3 minutes tolerates
    // the moments the test itself takes.
    expect([reused, Math.ceil(remainingTime / 60)]).toEqual([true, 3])

    const { data } = await login(owner.phone, code)
    expect(data.isNewAccount).toBe(false)
    expect((await device(data).get('/v2/auth/me')).data.account.workspaceMemberships).toEqual([
      {
        id: owner.memberId,
        workspaceId: businessA.id,
        role: 'owner',
        workspaceName: businessA.name,
        workspaceIsActive: true,
      },
      expect.objectContaining({ id: businessB.ownerMemberId }),
    ])
    // The account call above has used the session, and that ends the code; while the session is
    // unused, the same code would still work.
    expect(outcomeOf(await login(owner.phone, code))).toBe('422 OTP_EXPIRED')
  })

  test('is dead after five minutes', async () => {
    await send(owner.phone)
    // Exactly five minutes is already too late, even with the right code.
    await platform.control.advance(5 * MINUTE)
    expect(outcomeOf(await login(owner.phone, await platform.control.codeFor(owner.phone)))).toBe('422 OTP_EXPIRED')
  })

  test('is dead after five wrong tries, and the next one takes a minute', async () => {
    await send(owner.phone)
    const tries = []
    // Four wrong tries answer 400, and the fifth kills the code with 422. The sixth sends the
    // right code and gets 422 as well.
    for (let count = 0; count < 5; count++) tries.push(await login(owner.phone, 'wrong'))
    tries.push(await login(owner.phone, await platform.control.codeFor(owner.phone)))
    expect(tries.map(({ status }) => status)).toEqual([400, 400, 400, 400, 422, 422])
    // Messages must be non-empty and free of Latin letters, so no internal English text reaches
    // the user.
    for (const { error } of tries) expect(error?.message).toMatch(/^[^a-z]+$/i)

    expect(outcomeOf(await send(owner.phone))).toBe('429 RATE_LIMITED')
    await platform.control.advance(MINUTE)
    // Not reused means a new code, although the dead one would have had time left.
    expect((await send(owner.phone)).data.reused).toBe(false)
  })

  test('makes an account for an unknown number, once', async () => {
    const phone = SAMPLE.phoneWithoutAccount
    // The first round creates the account and the second must find it again.
    for (const isNewAccount of [true, false]) {
      await send(phone)
      const { data } = await login(phone, await platform.control.codeFor(phone))
      expect(data).toMatchObject({ isNewAccount, account: { phone, firstName: null, workspaceMemberships: [] } })
      expect(await whoAmI(data)).toBe('200')
    }
  })

  test('works again after a lost answer, in place of the session that nobody has used', async () => {
    const phone = SAMPLE.phoneWithoutAccount
    await send(phone)
    const code = await platform.control.codeFor(phone)
    // The elements are evaluated in order, so the second login runs after the first has finished.
    // Nobody has used the first session, so the second takes its place and still reports a new
    // account.
    const [lost, { data }] = [(await login(phone, code)).data, await login(phone, code)]
    expect(data.isNewAccount).toBe(true)
    expect([await whoAmI(lost), await whoAmI(data)]).toEqual(['401 TOKEN_REVOKED', '200'])
    // whoAmI(data) has used the session by now, so the code is spent.
    expect(outcomeOf(await login(phone, code))).toBe('422 OTP_EXPIRED')
  })
})

describe('tokens', () => {
  test('two tabs that refresh with one token get the same pair for 30 s, and no token is stored', async () => {
    const first = await platform.control.signIn(owner.phone)
    // An access token lives 15 minutes and is expired at that very point; the refresh token still
    // works.
    await platform.control.advance(15 * MINUTE)
    expect(await whoAmI(first)).toBe('401 TOKEN_EXPIRED')

    const second = (await refresh(first.refreshToken)).data
    expect((await refresh(first.refreshToken)).data).toEqual(second)
    expect(await whoAmI(second)).toBe('200')
    // A refresh token must not pass as an access token.
    expect(await whoAmI({ accessToken: second.refreshToken })).toMatch(/^401/)
    const stored = JSON.stringify(platform.store.list(sessions))
    // Looks for the part after the first dot of each token, so a stored copy would be found even
    // without its prefix.
    for (const token of [...Object.values(first), ...Object.values<string>(second)])
      expect(stored).not.toContain(token.split('.')[1])

    // The new pair has been used, so the old token is good for 30 seconds and no longer, while the
    // new one still refreshes.
    await platform.control.advance(30 * SECOND)
    expect(outcomeOf(await refresh(first.refreshToken))).toBe('401 INVALID_REFRESH_TOKEN')
    expect(outcomeOf(await refresh(second.refreshToken))).toBe('200')
  })

  test('a renewal whose answer was lost can be repeated for as long as nobody has used the new pair', async () => {
    const first = await platform.control.signIn(owner.phone)
    const lost = (await refresh(first.refreshToken)).data
    // Sixteen minutes is past both the 30 seconds and the life of an access token. As the new pair
    // is unused, the repeat returns the same strings, and they have to be valid from now on.
    await platform.control.advance(16 * MINUTE)
    const second = (await refresh(first.refreshToken)).data
    expect(second).toEqual(lost)
    expect(await whoAmI(second)).toBe('200')
  })

  test('an ended session fails at once, and only its own account may end it', async () => {
    const here = await platform.control.signIn(owner.phone)
    const there = await platform.control.signIn(owner.phone, { client: 'android' })
    const listed = (await device(here).get('/v2/auth/sessions')).data.sessions
    // The current session comes first, whatever the age of the others.
    expect(listed).toMatchObject([{ isCurrent: true }, { isCurrent: false, aud: 'kesh-android-client' }])
    expect(listed[0]).not.toHaveProperty('device')

    const browser = await platform.control.signIn(owner.phone)
    await platform.control.advance(10 * MINUTE)
    const usedAt = await platform.control.now()
    await refresh(browser.refreshToken)
    // The browser's refresh makes it the latest used, so it now stands second, ahead of the
    // Android session. listed still holds the earlier order, and listed[1] below remains the
    // Android one.
    const [, lately] = (await device(here).get('/v2/auth/sessions')).data.sessions
    expect(Date.parse(lately.issuedAt), "a browser's last use").toBeGreaterThanOrEqual(usedAt)

    // Another account gets 404, as if the session did not exist.
    expect((await platform.as(staff).delete(`/v2/auth/sessions/${listed[1].jti}`)).status).toBe(404)
    await device(here).delete(`/v2/auth/sessions/${listed[1].jti}`)
    expect(await whoAmI(there)).toBe('401 TOKEN_REVOKED')
    expect((await refresh(there.refreshToken)).status).toBe(401)
  })

  // The pairs read as this device, then the other: 401 means signed out. The three paths end the
  // current session, the others, or both.
  test.each([
    ['/v2/auth/token', [401, 200]],
    ['/v2/auth/sessions', [200, 401]],
    ['/v2/auth/sessions?includeCurrentSession=true', [401, 401]],
  ])('DELETE %s leaves this device and another at %j', async (path, statuses) => {
    const devices = [await platform.control.signIn(owner.phone), await platform.control.signIn(owner.phone)].map(device)
    await devices[0]!.delete(path)
    expect(await Promise.all(devices.map(async (each) => (await each.get('/v2/auth/me')).status))).toEqual(statuses)
  })

  test('the fourth browser signs the oldest out, and no app', async () => {
    const devices = [await platform.control.signIn(owner.phone, { client: 'android' })]
    for (let count = 0; count < 4; count++) devices.push(await platform.control.signIn(owner.phone))
    // Index 0 is the app, which stays although it is older than the browsers. Index 1 is the
    // oldest of four browsers and gives way, leaving three.
    expect(await Promise.all(devices.map(whoAmI))).toEqual(['200', '401 TOKEN_REVOKED', '200', '200', '200'])
  })
})

test('a support code works once and for ten minutes, and its session cannot be refreshed past its end', async () => {
  const use = (code: string) => platform.anonymous.post('/v2/auth/support-login', { code })
  // Both codes are made at once: the first is used right away, the second is kept to test its age.
  const [code, lateCode] = [
    await platform.control.supportCode(businessB.id),
    await platform.control.supportCode(businessB.id),
  ]
  const { data } = await use(code)
  expect(data.workspaceId).toBe(businessB.id)
  expect((await device(data).get('/v2/auth/sessions')).data.sessions).toMatchObject([{ isSupport: true }])
  expect((await use(code)).status).toBe(400)

  await platform.control.advance(10 * MINUTE)
  expect((await use(lateCode)).status).toBe(400)
  // At the exact end of the session the refresh is already refused.
  await platform.control.setClock(data.sessionExpiresAt)
  expect((await refresh(data.refreshToken)).status).toBe(401)
})

test('the profile takes names and e-mail, keeps what is not sent, and ignores the phone', async () => {
  const save = (fields: object) => platform.as(owner).put('/v2/auth/me', fields)
  expect(outcomeOf(await save({ email: 'maryam@' }))).toBe('400 VALIDATION_ERROR')
  // Null clears the first name, the spaces around the last name are trimmed, and the other
  // person's phone has no effect. The e-mail is not sent here, so the stored one remains; the
  // malformed one above was refused.
  await save({ firstName: null, lastName: ' نیک‌نام ', phone: staff.phone })
  expect((await platform.as(owner).get('/v2/auth/me')).data.account).toMatchObject({
    firstName: null,
    fullName: 'نیک‌نام',
    email: 'maryam@example.com',
    phone: owner.phone,
  })
})

test('each sign-in of the phone app binds one key, which outlasts its refreshes', async () => {
  const signIn = () => platform.control.signIn(owner.phone, { client: 'android' })
  const bind = async (tokens: { accessToken: string }) =>
    outcomeOf(await device(tokens).post('/v2/auth/device-key', { publicKey: 'key' }))
  const first = await signIn()
  expect(await bind(first)).toBe('200')
  // A refresh continues the same session, so its key is still bound. A new sign-in is a separate
  // session and may bind even the same key.
  expect(await bind((await refresh(first.refreshToken)).data)).toBe('409 DEVICE_KEY_ALREADY_SET')
  expect(await bind(await signIn())).toBe('200')
})
