/*
 * Drives useRead with reads that the test settles by hand, so that answers can come late, out of
 * order or not at all. The helper records the requests and the renders; the tests settle reads by
 * number and look at what is shown.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { useRead } from './use-read'

/** Every read waits until the test settles it, by its place in `reads`. */
function showRead(workspaceId: string | null) {
  const reads: { id: string; answer(data: string): Promise<void>; fail(): Promise<void> }[] = []
  const read = ({ id }: { id: string }) =>
    new Promise<string>((resolve, reject) => {
      const answer = (data: string) => act(async () => resolve(data))
      reads.push({ id, answer, fail: () => act(async () => reject(new Error('refused'))) })
    })
  // The last result would hide a single render with stale data, so each one is noted with the id
  // it was drawn for.
  const drawn: [string | null, string | undefined][] = []
  const hook = renderHook(
    (id) => {
      // A new object at each render, which starts no new read because arguments are compared as
      // JSON.
      const state = useRead(read, id ? { id } : null)
      drawn.push([id, state.data])
      return state
    },
    { initialProps: workspaceId },
  )
  return { ...hook, reads, drawn }
}

test('nothing of one business is ever drawn under another: no old data, late answer or late save', async () => {
  const { result, rerender, reads, drawn } = showRead('w1')
  await reads[0]!.answer('of w1')
  const ofFirst = result.current
  act(() => void ofFirst.refresh())

  rerender('w2')
  // Read 1 is the refresh of w1 and read 2 the load of w2. The late answer and the save below can
  // reach only the store of w1, which the hook has left.
  await reads[1]!.answer('late, of w1')
  act(() => ofFirst.setData('saved in w1'))
  expect(result.current.status).toBe('loading')
  await reads[2]!.answer('of w2')

  expect(new Set(drawn.filter(([id]) => id === 'w2').map(([, data]) => data))).toEqual(new Set([undefined, 'of w2']))
  // Nothing is cached: going back starts w1 empty again.
  rerender('w1')
  expect(result.current).toMatchObject({ status: 'loading', data: undefined })
})

test('a null argument pauses, and equal arguments read once', async () => {
  const { result, rerender, reads } = showRead(null)
  // While paused there is no request to make, so reload resolves and sends nothing.
  await act(() => result.current.reload())
  rerender('w1')
  rerender('w1')
  expect(reads.map(({ id }) => id)).toEqual(['w1'])
})

test('data stays when a reload or a refresh fails, and only the reload says so', async () => {
  const { result, reads } = showRead('w1')
  await reads[0]!.answer('first')

  const refreshed = result.current.refresh()
  await waitFor(() => expect(result.current).toMatchObject({ status: 'loaded', isRefreshing: true }))
  await reads[1]!.fail()
  expect(await refreshed).toBe(false)
  expect(result.current).toMatchObject({ status: 'loaded', data: 'first', isRefreshing: false })

  act(() => void result.current.reload())
  expect(result.current).toMatchObject({ status: 'loading', data: 'first' })
  await reads[2]!.fail()
  expect(result.current).toMatchObject({ status: 'failed', data: 'first', error: expect.any(Error) })
})

test('a failed refresh that overtook the first load ends the wait', async () => {
  const { result, reads } = showRead('w1')
  act(() => void result.current.refresh())
  // Read 0 is never settled; the refresh is now the latest, so its failure has to end "loading".
  await reads[1]!.fail()
  expect(result.current.status).toBe('failed')
})

test('a saved change is not undone by a read that left before it', async () => {
  const { result, reads } = showRead('w1')
  // There is no data to change yet, so this is ignored and the first load stays valid; otherwise
  // "first" would be dropped.
  act(() => result.current.setData((shown) => `${shown}, changed`))
  await reads[0]!.answer('first')
  act(() => void result.current.refresh())
  // Now it changes "first" and cancels read 1, whose answer is then dropped.
  act(() => result.current.setData((shown) => `${shown}, changed`))
  await reads[1]!.answer('before the change')
  expect(result.current).toMatchObject({ status: 'loaded', data: 'first, changed', isRefreshing: false })
})
