/*
 * Starts a platform with the large sample at the pinned moment and checks its visit totals through
 * the API, signed in as the owner.
 */
import { expect, onTestFinished, test } from 'vitest'
import { controlClient } from '../control-client'
import { startPlatform } from '../start-platform'
import { testClient } from '../testing'
import { PINNED_NOW, PINNED_TODAY, SAMPLE } from './sample'

test('the large sample has its 20,000 visits, its day of 70 and its week of 500', { timeout: 180_000 }, async () => {
  const { origin, close } = await startPlatform({ control: true, now: PINNED_NOW, largeSample: true })
  onTestFinished(close)
  const owner = testClient(origin, (await controlClient(origin).signIn(SAMPLE.owner.phone)).accessToken)
  // The total comes from the pagination, so the visits themselves need not be paged through.
  const count = async (days = {}) =>
    (await owner.get('/appointments', { workspaceId: SAMPLE.businessA.id, ...days })).data.pagination.total

  // The pinned day is a Monday, so the 16th to the 22nd is its week from Saturday to Friday.
  expect([
    await count(),
    await count({ startDate: PINNED_TODAY, endDate: PINNED_TODAY }),
    await count({ startDate: '1405-08-16', endDate: '1405-08-22' }),
  ]).toEqual([20_000, 70, 500])
})
