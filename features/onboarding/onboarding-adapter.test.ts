/*
 * Exercises the onboarding adapter against a fake server, with the kickoff stream and the session
 * loader replaced by stubs. The tests follow a workspace from its creation under an idempotency
 * key through selecting it, checking the model, and loading or finding its session, to leaving for
 * the panel. Each test begins signed in.
 */
import { renderHook } from '@testing-library/react'
import useSWR from 'swr'
import { beforeEach, expect, test, vi } from 'vitest'
import { selectedWorkspaceId, useWorkspaceStore } from '@/core/workspace/workspace-store'
import { fakeServer, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import type { KickoffMessage } from './kickoff'
import { createOnboardingAdapter } from './onboarding-adapter'
import { ONBOARDING_COPY } from './onboarding-copy'

const CREATE = 'POST /workspace/workspaces'
const salon = { name: 'سالن نرگس', businessType: 'salon' }

/**
 * The stream stub does nothing, and the session stub returns the given messages, so loadSession is
 * judged on those alone.
 */
const newAdapter = (messages: KickoffMessage[] = []) =>
  createOnboardingAdapter({ streamKickoff: async () => {}, getSession: async () => ({ messages }) })

beforeEach(() => void signInAs())

test('one wish creates under one key, silently, also after a reload, until its business is known', async () => {
  const announced = vi.fn()
  window.addEventListener('api:error', announced)
  const server = fakeServer()
  // Replies are used from the last registered back: the cut connection, the 500, the body without
  // a workspace, and then this lasting answer.
  server.answer(CREATE, { workspace: { id: 'w2' } })
  server.answer(CREATE, {}, { times: 1 })
  server.answer(CREATE, refusal(500, 'INTERNAL_ERROR'), { times: 1 })
  server.cut(CREATE, { times: 1 })

  const adapter = newAdapter()
  await expect(adapter.createWorkspace(salon)).rejects.toMatchObject({ isNetworkError: true })
  await expect(adapter.createWorkspace(salon)).rejects.toMatchObject({ statusCode: 500 })
  // A successful reply that names no workspace is a failure too, told in the app's own words.
  await expect(adapter.createWorkspace(salon)).rejects.toThrow(ONBOARDING_COPY.createFailed)
  // A new adapter plays the part of a reload. It has to send the same key, so the key must be kept
  // outside the adapter instance.
  expect(await newAdapter().createWorkspace(salon)).toEqual({ workspaceId: 'w2' })
  // With w2 in the store the wish is fulfilled, so the next creation, though its data is the same,
  // needs a new key: the single false below.
  useWorkspaceStore.setState({ workspaces: [{ id: 'w2', name: salon.name, role: 'owner', isActive: true }] })
  await newAdapter().createWorkspace(salon)

  const keys = server.sent(CREATE).map(({ headers }) => headers.get('Idempotency-Key'))
  expect(keys.map((key) => key === keys[0])).toEqual([true, true, true, true, false])
  // Three of the five requests failed, yet no api:error event may have been sent.
  expect(announced).not.toHaveBeenCalled()
})

test('selecting fails while the new workspace cannot be read, instead of going on in the old one', async () => {
  const workspaceMemberships = ['w1', 'w2'].map((id) => ({
    id: `m-${id}`,
    role: 'owner',
    workspaceId: id,
    workspace: { id, name: id },
  }))
  fakeServer().answer('GET /v2/auth/me', { account: { id: 'a1', phone: '09121234567', workspaceMemberships } })
  fakeServer().answer('GET /workspace/workspaces/w2', { workspace: { id: 'w2', ...salon } })
  // Registered last and valid once, so the first read of w2 breaks off and the second gets the
  // answer above.
  fakeServer().cut('GET /workspace/workspaces/w2', { times: 1 })

  // The account already lists w2 at this point, so it is the failed read of the workspace itself
  // that must reject.
  await expect(newAdapter().selectWorkspace('w2')).rejects.toThrow()
  await newAdapter().selectWorkspace('w2')
  expect(selectedWorkspaceId()).toBe('w2')
})

// Only an explicit false counts as unavailable; a missing field or a failed request leaves the
// model counted as available.
test.each([
  [{ available: false }, false],
  [{}, true],
  [refusal(500, 'INTERNAL_ERROR'), true],
])('the model status %j counts as available: %s', async (reply, available) => {
  fakeServer().answer('GET /workspace/agent/llm-status', reply)
  expect(await newAdapter().checkModel()).toBe(available)
})

test('a loaded conversation is in the cache, and has its reply only after the four scripted lines', async () => {
  const said = (content: string, role = 'assistant') => ({ role, content })
  // Six messages, of which four count: the user's line and the blank one do not, so there is no
  // reply yet.
  const script = [...['۱', '۲', '۳', '۴'].map((line) => said(line)), said('سالن', 'user'), said(' ')]
  expect(await newAdapter(script).loadSession('w1', 's1')).toBe(false)
  expect(await newAdapter([...script, said('شروع کنیم')]).loadSession('w1', 's1')).toBe(true)
  // The null fetcher makes this a pure cache read. All seven messages are stored, including those
  // that did not count towards the reply.
  expect(renderHook(() => useSWR(['agent-session', 'w1', 's1'], null)).result.current.data.messages).toHaveLength(7)
})

// An id that is not a string, or no onboarding state at all, gives null and not an error.
test.each([
  [{ mode: 'chat', sessionId: 's1' }, 's1'],
  [{ sessionId: 7 }, null],
  [undefined, null],
])('the onboarding state %j leads to the session %s', async (onboarding, sessionId) => {
  fakeServer().answer('GET /workspace/w1/setup-status', { onboarding })
  expect(await newAdapter().findSession('w1')).toBe(sessionId)
})

test('leaving for the panel does not depend on the server', async () => {
  // The call must resolve although the connection is cut, and the request must still have gone out
  // with an empty object as its body.
  fakeServer().cut('POST /workspace/w1/agent/onboarding/manual')
  await newAdapter().leaveForPanel('w1')
  expect(fakeServer().sent()).toMatchObject([{ path: '/workspace/w1/agent/onboarding/manual', body: {} }])
})
