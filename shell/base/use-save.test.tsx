import { act, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { useSave } from './use-save'

test('a form is sent once, and announced once, however often it is submitted', async () => {
  const onSaved = vi.fn()
  const write = vi.fn(async () => 'o1')
  const { result, rerender } = renderHook(() => useSave({ onSaved: (id) => onSaved(id) }))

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

  await act(() => result.current.save(async () => {}))
  expect(result.current).toMatchObject({ stage: 'saved', failure: null })
})

test('a form that has gone when the answer comes announces nothing', async () => {
  const onSaved = vi.fn()
  const { result, unmount } = renderHook(() => useSave({ onSaved }))
  await act(() => result.current.save(async () => unmount()))
  expect(onSaved).not.toHaveBeenCalled()
})
