/*
 * Checks that a message restored after a reload loses just the part that the stored conversation
 * already answers.
 */
import { expect, test, vi } from 'vitest'
import { tabStore } from '@/core/local-store'
import { UNSENT_MESSAGES_KEY } from '@/core/session/storage-keys'

const exchange = [
  { id: 'm1', role: 'user', content: 'فروش؟' },
  { id: 'm2', role: 'assistant', content: 'سه نوبت.' },
] as const

test.each([
  ['فروش؟', null],
  ['فروش؟\nنیمه‌کاره', '{"w1":"نیمه‌کاره"}'],
  ['فروش؟ و فردا؟', '{"w1":"فروش؟ و فردا؟"}'],
])('of «%s», which a reload has left in the composer, only what is not answered stays', async (typed, left) => {
  tabStore.set(UNSENT_MESSAGES_KEY, JSON.stringify({ w1: typed }))
  // The store reads the tab's storage once, as its module loads, so the text is set first and the
  // module imported afresh.
  vi.resetModules()
  const { dropAnswered } = await import('./unsent-message')
  dropAnswered('w1', [...exchange])
  expect(tabStore.get(UNSENT_MESSAGES_KEY)).toBe(left)
})
