/*
 * Checks when an update is offered and which address it leads to. The first table runs against a
 * snooze written to storage at time 0; the second pairs an installer and a channel with the
 * expected address and fallback.
 */
import { expect, test } from 'vitest'
import type { AppVersionCheck } from './app-records'
import { decideUpdatePrompt, readSnoozeFromStorage, resolveUpdateTarget, snoozeUpdate } from './update-policy'

/**
 * Has to equal the snooze length in the policy, as the rows test both sides of its end.
 */
const THREE_DAYS = 259_200_000

test.each<[AppVersionCheck | null, number, string]>([
  [null, 0, 'none'],
  [{ update: 'none', latest: { versionCode: 43 } }, 0, 'none'],
  [{ update: 'required', latest: { versionCode: 42 } }, 0, 'required'],
  [{ update: 'required' }, 0, 'required'],
  [{ update: 'optional', latest: { versionName: '2' } }, 0, 'none'],
  [{ update: 'optional', latest: { versionCode: 42 } }, THREE_DAYS - 1, 'none'],
  [{ update: 'optional', latest: { versionCode: 42 } }, THREE_DAYS, 'optional'],
  [{ update: 'optional', latest: { versionCode: 43 } }, 0, 'optional'],
])('with version 42 put off at 0, %j at %i is %s', (check, now, kind) => {
  // Passing 0 as the time makes the snooze end at exactly 259,200,000, whatever the clock says.
  snoozeUpdate(42, 0)
  expect(decideUpdatePrompt(check, now, readSnoozeFromStorage).kind).toBe(kind)
})

test.each([
  ['com.farsitel.bazaar', 'myket', {}, /^bazaar:\/\/details\?id=\w/, /^https:.*\/app\/\w/],
  [null, 'myket', { storeWebUrl: 'https://store.example/x' }, /^myket:/, /^https:\/\/store\.example\/x$/],
  [null, 'direct', { downloadUrl: 'https://get.example/' }, /^https:\/\/get\.example\/$/, /^$/],
  ['com.android.chrome', 'play', { storeWebUrl: 'https://store.example/x' }, /\/app\?from=app$/, /^$/],
])('installed by %s for %s', (installer, channel, links, url, fallback) => {
  // The rows show that a known installer outranks the channel, and that a direct source ignores
  // storeWebUrl.
  const target = resolveUpdateTarget({ installer, channel }, { update: 'optional', ...links })
  expect(target.url).toMatch(url)
  expect(target.fallbackUrl ?? '').toMatch(fallback)
})
