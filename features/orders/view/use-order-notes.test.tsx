/*
 * Runs the self-saving order note against a fake server, comparing the PUT requests it sends with
 * the text and status it shows. Each test renders the hook, types, and lets a blur, a pause, a
 * change of order or an unmount start the save. Answers are held, cut or refused to reach the
 * states between typing and saved. Unsaved text outlives the view, so several tests render the
 * same order again to see what was kept.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { beforeEach, expect, test } from 'vitest'
import { useAuthStore } from '@/core/session/auth-store'
import { hasUnsavedInput } from '@/core/unsaved-input'
import { fakeServer, holdRequests, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { NOTES_COPY } from './order-view-copy'
import { useOrderNotes } from './use-order-notes'

const SAVE = 'PUT /orders/:id'
const saves = () =>
  fakeServer()
    .sent(SAVE)
    .map(({ path, body }) => [path, (body as { notes: string }).notes])

function showNotes() {
  const view = renderHook((order) => useOrderNotes(order, 'w1'), { initialProps: { id: 'a', notes: 'old' } })
  const type = (text: string) => act(() => view.result.current.type(text))
  // `void` keeps the save's promise from `act`, which would otherwise wait for it; the tests need
  // to look while a request is still open.
  const blur = () => act(() => void view.result.current.save())
  return { ...view, type, blur }
}

beforeEach(() => {
  signInAs('owner')
  // The server starts with the text the hook is first given, so a save finds no colleague's lines
  // to merge unless a test changes this answer.
  fakeServer().answer('GET /orders/:id', { id: 'a', notes: 'old' })
})

test('saves go out one at a time, and text typed meanwhile is neither called saved nor overwritten', async () => {
  const answer = holdRequests(SAVE)
  const { result, rerender, type, blur } = showNotes()
  type('one')
  blur()
  type('one two ')
  // The first request is still held, so this blur only marks that another save is wanted.
  blur()
  await waitFor(() => expect(saves()).toEqual([['/orders/a', 'one']]))

  fakeServer().answer('GET /orders/:id', { id: 'a', notes: 'one' })
  answer({ notes: 'one' }, { id: 'a' })
  await waitFor(() => expect(saves()).toHaveLength(2))
  // This reload carries the first text, older than what is typed. Unsaved input makes the draft
  // ignore it.
  rerender({ id: 'a', notes: 'one' })
  expect(result.current).toMatchObject({ text: 'one two ', status: 'saving' })
  expect(hasUnsavedInput()).toBe(true)

  answer({ notes: 'one two ' }, { id: 'a' })
  await waitFor(() => expect(result.current.status).toBe('saved'))
  expect(hasUnsavedInput()).toBe(false)
  // With nothing unsaved any more, a loaded text may replace the shown one.
  rerender({ id: 'a', notes: 'of a colleague' })
  expect(result.current.text).toBe('of a colleague')
})

test("a colleague's lines are kept, and shown", async () => {
  fakeServer().answer('GET /orders/:id', { id: 'a', notes: 'old\nallergy' })
  fakeServer().answer(SAVE, { id: 'a' })
  const { result, type, blur } = showNotes()
  type('old, likes tea')
  blur()
  await waitFor(() => expect(result.current).toMatchObject({ text: 'old, likes tea\nallergy', status: 'saved' }))
  expect(saves()).toEqual([['/orders/a', 'old, likes tea\nallergy']])
})

test('a pause saves; after a failure the text stays and is sent again, also by itself once there is a network', async () => {
  fakeServer().answer(SAVE, { id: 'a' })
  fakeServer().cut(SAVE, { times: 2 })
  const { result, type, blur } = showNotes()
  type('')
  // The pause alone is 1200 ms, longer than the default second of `waitFor`.
  await waitFor(() => expect(result.current.status).toBe('failed'), { timeout: 10_000 })
  blur()
  await waitFor(() => expect(result.current.status).toBe('saved'))
  // Three requests for two saves: the first save meets both cuts before it counts as failed, and
  // the blur sends the third. Empty text is sent like any other.
  expect(saves().map(([, notes]) => notes)).toEqual(['', '', ''])

  fakeServer().cut(SAVE, { times: 2 })
  type('colour 7.3')
  blur()
  await waitFor(() => expect(result.current.status).toBe('failed'))
  window.dispatchEvent(new Event('online'))
  await waitFor(() => expect(result.current.status).toBe('saved'))
})

test('a note left behind goes to its own order; what fails is told, and is there again on that order', async () => {
  const toasts = watchErrorToasts()
  fakeServer().cut(SAVE)
  const { result, rerender, type } = showNotes()
  type('for a')
  // Changing the order makes a new draft and takes the old one off the screen, which saves it at
  // once without waiting for the pause.
  rerender({ id: 'b', notes: 'of b' })
  await waitFor(async () => expect(await toasts()).toEqual([NOTES_COPY.lost]))
  // A set, because a failing save may send the same request more than once. What counts is that
  // nothing went to order b.
  expect(new Set(saves().map(String))).toEqual(new Set(['/orders/a,for a']))
  expect(result.current).toMatchObject({ text: 'of b', status: 'idle' })
  // The kept text wins over the notes passed in, and starts as failed since it never reached the
  // server.
  rerender({ id: 'a', notes: 'of a' })
  expect(result.current).toMatchObject({ text: 'for a', status: 'failed' })
})

test('a note whose save met the end of the session waits for its own writer only', async () => {
  const { account } = signInAs('owner')
  fakeServer().answer('GET /orders/:id', refusal(401, 'TOKEN_EXPIRED'))
  fakeServer().answer('POST /v2/auth/token/refresh', refusal(401, 'INVALID_REFRESH_TOKEN'))
  const owner = showNotes()
  owner.type('for a')
  owner.blur()
  await waitFor(() => expect(owner.result.current.status).toBe('failed'))
  owner.unmount()
  expect(useAuthStore.getState().isAuthenticated).toBe(false)

  const signIn = (id: string) => act(() => useAuthStore.getState().login({ ...account, id }, 'access-2', 'refresh-2'))
  // Kept notes are filed under account and order, so another account opening the same order sees
  // only the loaded text.
  signIn('a2')
  const colleague = showNotes()
  expect(colleague.result.current).toMatchObject({ text: 'old', status: 'idle' })
  colleague.unmount()
  signIn('a1')
  const again = showNotes()
  expect(again.result.current).toMatchObject({ text: 'for a', status: 'failed' })

  const toasts = watchErrorToasts()
  // A chosen sign-out empties the kept notes. The unmount then starts a save that fails
  // afterwards, and this late failure must not put the note back.
  act(() => useAuthStore.getState().logout('chosen'))
  again.unmount()
  await waitFor(async () => expect(await toasts()).toContain(NOTES_COPY.lost))
  signIn('a1')
  expect(showNotes().result.current).toMatchObject({ text: 'old', status: 'idle' })
})
