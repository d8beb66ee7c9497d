/*
 * Names in the login answer outrank the profile even when null, a blank name counts as missing,
 * and a new account is asked in any case and cannot put it off.
 */
import { expect, test } from 'vitest'
import { welcomeDecision } from './welcome-decision'

const named = { firstName: 'مریم', lastName: 'رضایی' }

test.each([
  ['a named account', { loginAccount: named }, false, true],
  ['a new account, even with names', { isNewAccount: true, loginAccount: named }, true, false],
  ['a blank last name', { loginAccount: { ...named, lastName: ' ' } }, true, true],
  ['an answer without name fields', { loginAccount: {}, profile: named }, false, true],
  ['an answer whose name is null', { loginAccount: { firstName: null }, profile: named }, true, true],
])('%s', (_, signedIn, show, canSkip) => expect(welcomeDecision(signedIn)).toEqual({ show, canSkip }))
