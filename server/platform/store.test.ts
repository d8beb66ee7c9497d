/*
 * Checks that the lists which the store keeps between reads follow puts, a rolled-back remove and
 * a reset.
 */
import { expect, onTestFinished, test } from 'vitest'
import { createRuntime } from './runtime'
import { defineKind } from './store'

const notes = defineKind<{ isOpen: boolean }>('note')

test('a list asked for again follows every write, a write that was undone, and a reset', () => {
  const { store, reset, close } = createRuntime({ areas: [], seeds: [], keepsRequests: false, log: () => {} })
  onTestFinished(close)
  const open = () => store.list(notes, { isOpen: true }).map(({ id }) => id)

  expect(open()).toEqual([])
  for (const id of ['a', 'b', 'c']) store.put(notes, { id, isOpen: true })
  // Reverses the caller's array; the kept list must not change with it.
  store.list(notes, { isOpen: true }).reverse()
  expect(open()).toEqual(['a', 'b', 'c'])

  store.put(notes, { id: 'a', isOpen: false })
  expect(open()).toEqual(['b', 'c'])
  const undone = () =>
    store.transaction(() => {
      store.remove(notes, 'b')
      // The message carries the list as seen inside the transaction past the rollback, which then
      // brings 'b' back.
      throw new Error(`left: ${open()}`)
    })
  expect(undone).toThrow('left: c')
  expect(open()).toEqual(['b', 'c'])

  reset()
  expect(open()).toEqual([])
})
