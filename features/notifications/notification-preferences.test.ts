/*
 * Checks that a raw answer is read with caution, and that the preferences hook ends on the right
 * row when changes, refreshes and a switch of workspace overlap. Requests are held and then
 * answered in an order the test picks, which makes each race repeatable. The usual course is to
 * open the hook, choose channels, let the answers go one by one and look at the row.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { fakeServer, holdRequests, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { type NotificationChannel, readPreferences } from './notification-preferences'
import { NOTIFICATIONS_COPY, notificationTypeCopy } from './notifications-copy'
import { useNotificationPreferences } from './use-notification-preferences'

const READ = 'GET /notification-preferences'
const WRITE = 'PUT /notification-preferences/:typeKey'

const wallet = (fields: object = {}) => ({ typeKey: 'wallet', channels: ['sms', 'bale', 'push'], ...fields })
const answerWith = (item: object, baleConnected = true) => ({
  channels: {
    bale: { available: true, connected: baleConnected },
    push: { available: true, vapidPublicKey: 'key', deviceCount: 1 },
  },
  groups: [{ key: 'account', items: [item] }],
})

/**
 * Waits for the first read to end, so that a test starts from a loaded row in workspace w1.
 */
async function openPreferences(answer = answerWith(wallet())) {
  signInAs('owner')
  fakeServer().answer(READ, answer)
  const hook = renderHook(useNotificationPreferences, { initialProps: 'w1' })
  await waitFor(() => expect(hook.result.current.isLoading).toBe(false))
  return {
    ...hook,
    shown: () => hook.result.current.preferences?.groups[0]?.items[0]?.channels.join(' '),
    // The choice is made at once, and the returned function waits until its write has settled. Two
    // writes can so be under way before either is answered.
    choose(...chosen: NotificationChannel[]) {
      let change = Promise.resolve()
      act(() => {
        change = hook.result.current.setItemChannels('wallet', chosen)
      })
      return () => act(() => change)
    },
  }
}

test('a malformed answer offers nothing that the server did not clearly offer', () => {
  // SMS counts as connected unless the server says otherwise, so it is the one true value here.
  const nothing = {
    channels: {
      sms: { connected: true, phone: null },
      bale: { available: false, connected: false, username: null },
      push: { available: false, vapidPublicKey: null, deviceCount: 0 },
    },
    groups: [],
  }
  expect(readPreferences(null)).toEqual(nothing)
  // Each part breaks one rule: bale is connected but not available, push has a blank key and a
  // negative count, one item has no typeKey, and one group has no key.
  expect(
    readPreferences({
      channels: { sms: [], bale: { connected: true }, push: { available: true, vapidPublicKey: ' ', deviceCount: -2 } },
      groups: [{ key: 'a', items: [{ title: 'بی‌کلید' }] }, { items: [wallet()] }],
    }),
  ).toEqual(nothing)

  const items = [{ typeKey: 'deposit_receipt', channels: ['push', 'email', 'sms'] }, { typeKey: 'brand_new' }]
  const read = readPreferences({ groups: [{ key: 'a', items }] }).groups[0]?.items ?? []
  // The unknown 'email' is dropped and sms moves ahead of push. An item without channels stays,
  // with an empty list.
  expect(read.map(({ channels }) => channels)).toEqual([['sms', 'push'], []])
  expect(read.map((item) => notificationTypeCopy(item).title)).toEqual(['رسید بیعانه', 'اعلان ورلا'])
})

// Each row starts with all three channels on. The last column is the full off list that must be
// sent, not only what changed.
test.each([
  ['a connected channel that is left out goes off', {}, true, ['sms', 'bale']],
  ['an unconnected one stays on', {}, false, ['sms']],
  ['an unconnected one stays off', { offChannels: ['bale'] }, false, ['sms', 'bale']],
  ['an unavailable one is not touched', { unavailableChannels: ['sms'] }, true, ['bale']],
  ['a locked one is never off', { lockedChannels: ['sms'], offChannels: ['sms'] }, true, ['bale']],
])('choosing push alone: %s', async (_, fields, baleConnected, offChannels) => {
  const { choose } = await openPreferences(answerWith(wallet(fields), baleConnected))
  await choose('push')()
  expect(fakeServer().sent(WRITE)).toMatchObject([{ query: { workspaceId: 'w1' }, body: { offChannels } }])
})

// The row goes from "sms bale push" to "sms bale" to "sms", and must end on the latest choice that
// was saved. A refused first write brings no toast if the second is saved, and two refusals bring
// one toast, not two.
test.each([
  ['first refused, second refused', 'sms bale push', 1],
  ['first saved, second refused', 'sms bale', 1],
  ['second refused, first saved', 'sms bale', 1],
  ['first refused, second saved', 'sms', 0],
  ['second saved, first saved', 'sms', 0],
])('two quick taps, %s: the row ends on "%s"', async (story, ending, toastCount) => {
  const { shown, choose } = await openPreferences()
  const toasts = watchErrorToasts()
  fakeServer().cut(READ)
  const answer = holdRequests(WRITE)
  // Both choices are made while these objects are built, first this one and then the next.
  // `offChannels` tells their held writes apart.
  const first = { offChannels: 'push', channels: ['sms', 'bale'], settled: choose('sms', 'bale') }
  const second = { offChannels: 'bale,push', channels: ['sms'], settled: choose('sms') }

  for (const step of story.split(', ')) {
    const { offChannels, channels, settled } = step.startsWith('first') ? first : second
    answer({ offChannels }, step.endsWith('saved') ? { item: wallet({ channels }) } : refusal(500, 'INTERNAL_ERROR'))
    await settled()
    // With the second write still under way, the answer to the first must not move the row off the
    // latest choice.
    if (story.startsWith(`${step},`) && step.startsWith('first')) expect(shown()).toBe('sms')
  }
  expect(shown()).toBe(ending)
  expect(await toasts()).toEqual(Array(toastCount).fill(NOTIFICATIONS_COPY.toggleErrorToast))
})

test.each([
  ['a write whose answer was lost', refusal(504, 'GATEWAY_TIMEOUT')],
  ['a write that was overtaken', { item: wallet({ channels: ['sms', 'bale'] }) }],
])('after %s the row shows what the server holds', async (_, lateAnswer) => {
  const { shown, choose } = await openPreferences()
  const answer = holdRequests(WRITE)
  const first = choose('sms', 'bale')
  const second = choose('sms')
  answer({ offChannels: 'bale,push' }, { item: wallet({ channels: ['sms'] }) })
  await second()

  // The server now holds the first choice although the second was answered before it. The late
  // answer has to lead to a new read, as no answer in hand tells which write landed last.
  fakeServer().answer(READ, answerWith(wallet({ channels: ['sms', 'bale'] })))
  answer({ offChannels: 'push' }, lateAnswer)
  await first()
  await waitFor(() => expect(shown()).toBe('sms bale'))
})

test('a refresh that had to give way to a change is made up for', async () => {
  const { result, choose } = await openPreferences()
  const answer = holdRequests(WRITE)
  const settled = choose('sms')
  // The news that bale is no longer connected arrives while the write is held. The row could not
  // show it then, so a later read has to bring it.
  fakeServer().answer(READ, answerWith(wallet({ channels: ['sms'] }), false))
  await act(result.current.refresh)
  answer({}, {})
  await settled()
  await waitFor(() => expect(result.current.preferences?.channels.bale.connected).toBe(false))
})

test('a quiet refresh never puts back what a change has overtaken', async () => {
  const { result, shown, choose } = await openPreferences()
  const answerWrite = holdRequests(WRITE)
  const settled = choose('sms')
  await act(result.current.refresh)
  expect(shown()).toBe('sms')

  // This read starts before the write is answered and is itself answered afterwards, still with
  // all three channels. Taking it over would undo the saved choice.
  const answerRead = holdRequests(READ)
  const refreshed = result.current.refresh()
  answerWrite({}, {})
  await settled()
  answerRead({}, answerWith(wallet()))
  const unlinked = answerWith(wallet({ channels: ['sms'] }), false)
  // The refresh that gave way is made up for, and the overtaken one asks again.
  answerRead({}, unlinked)
  answerRead({}, unlinked)
  await act(() => refreshed)
  expect(shown()).toBe('sms')
  expect(result.current.preferences?.channels.bale.connected).toBe(false)
})

test('a late answer of the previous workspace is dropped', async () => {
  const { result, rerender, shown } = await openPreferences()
  const answer = holdRequests(READ)
  // The reload of w1 is still held when w2 takes over, and the old preferences must be gone at
  // once.
  const late = result.current.reload()
  rerender('w2')
  expect(result.current).toMatchObject({ preferences: null, isLoading: true })
  answer({ workspaceId: 'w2' }, answerWith(wallet({ channels: ['push'] })))
  await waitFor(() => expect(shown()).toBe('push'))
  // Taken over, this answer would put all three channels in the row of w2.
  answer({ workspaceId: 'w1' }, answerWith(wallet()))
  await act(() => late)
  expect(shown()).toBe('push')
})
