/*
 * Checks that a change made in another tab is noticed while nothing here uses the hook.
 */
import { renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'
import { useHiddenMoney } from './use-hidden-money'

test('amounts that another tab hid while none were on screen here come back hidden', () => {
  const before = renderHook(useHiddenMoney)
  expect(before.result.current[0]).toBe(false)
  before.unmount()

  // Only the event is sent and the store is left alone, so the listener that outlived the first
  // render has to catch it.
  window.dispatchEvent(new StorageEvent('storage', { key: 'vorla.home.hideSales', newValue: '1' }))
  expect(renderHook(useHiddenMoney).result.current[0]).toBe(true)
})
