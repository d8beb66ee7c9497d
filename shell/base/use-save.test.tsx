/*
 * Exercises `useSave` through rendered hooks, with no form drawn: a save is sent and announced
 * once, a failed or refused one can be repeated, and a failure finds its place by whether the form
 * is still there. Toasts are watched because the hook sends a failure there when it cannot show it
 * in place. The server tests sign in and set up a refusal before any hook posts an order.
 */
import { act, renderHook } from '@testing-library/react'
import { toast } from 'sonner'
import { expect, test, vi } from 'vitest'
import { apiClient } from '@/core/api/api-client'
import { reported } from '@/core/api/reported'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { useSave } from './use-save'

test('a form is sent once, and announced once, however often it is submitted', async () => {
  const onSaved = vi.fn()
  const write = vi.fn(async () => 'o1')
  const { result, rerender } = renderHook(() => useSave({ onSaved: (id) => onSaved(id) }))

  // Both calls go through the `save` of one render, where the form is not yet busy, so only the
  // ref inside the hook can turn the second away.
  const { save } = result.current
  expect(await act(() => Promise.all([save(write), save(write)]))).toEqual([true, false])
  expect(await act(() => result.current.save(write))).toBe(false)
  rerender()

  expect(result.current).toMatchObject({ stage: 'saved', busy: true })
  expect(write).toHaveBeenCalledOnce()
  expect(onSaved.mock.calls).toEqual([['o1']])
})

test.each([
  ['fails', () => Promise.reject(null), 'ذخیره نشد.'],
  ['is refused', async () => false, null],
])('a save that %s is no success, and may be tried again', async (_, write, failure) => {
  const onSaved = vi.fn()
  const { result } = renderHook(() => useSave({ onSaved, failureText: 'ذخیره نشد.' }))

  expect(await act(() => result.current.save(write))).toBe(false)
  expect(result.current).toMatchObject({ stage: 'editing', failure })
  expect(onSaved).not.toHaveBeenCalled()

  // The write resolves to undefined, which still counts as saved: only `false` means refused. It
  // also shows that the failed try released the hook and that its message is cleared.
  await act(() => result.current.save(async () => {}))
  expect(result.current).toMatchObject({ stage: 'saved', failure: null })
})

test('a form that has gone when the answer comes announces nothing, but tells of a failure, once', async () => {
  const onSaved = vi.fn()
  const toasts = watchErrorToasts()
  signInAs()
  fakeServer().refuse('/orders', 409, 'TAKEN')
  const order = () => reported(() => apiClient.post('/orders'))

  const saved = renderHook(() => useSave({ onSaved }))
  // The write itself unmounts the form, so the answer arrives when no effect is left to run
  // `onSaved`.
  await act(() => saved.result.current.save(async () => saved.unmount()))
  expect(onSaved).not.toHaveBeenCalled()

  const shown = renderHook(() => useSave({ failureText: () => 'نوبت ثبت نشد.' }))
  await act(() => shown.result.current.save(order))
  expect([shown.result.current.failure, await toasts()]).toEqual(['نوبت ثبت نشد.', []])

  const left = renderHook(() => useSave({ failureText: () => 'نوبت ثبت نشد.' }))
  // The form goes while the request is under way, so the same `failureText` must now come as a
  // toast. Returning the promise makes `act` wait for the refusal.
  await act(() => {
    const saving = left.result.current.save(order)
    left.unmount()
    return saving
  })
  expect(await toasts()).toEqual(['نوبت ثبت نشد.'])
})

test.each([
  ['takes back the toast of the try before it when the page is left', () => {}, [['failed:نشانی ذخیره نشد.']]],
  // It may be another's by now, or say that this save succeeded.
  ['takes back no toast on a page that stays', undefined, []],
])('a save %s', async (_, onSaved, takenBack) => {
  const dismiss = vi.spyOn(toast, 'dismiss')
  const toasts = watchErrorToasts()
  const { result } = renderHook(() => useSave({ toastText: 'نشانی ذخیره نشد.', onSaved }))

  await act(() => result.current.save(() => Promise.reject(null)))
  expect([await toasts(), dismiss.mock.calls]).toEqual([['نشانی ذخیره نشد.'], []])

  await act(() => result.current.save(async () => {}))
  // `save` does not wait for the toast to be taken back, so pending imports must settle before the
  // dismissals are compared.
  await vi.dynamicImportSettled()
  expect(dismiss.mock.calls).toEqual(takenBack)
})
