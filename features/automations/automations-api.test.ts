/*
 * Tests the automations API against a fake server: quiet reads that turn unusable answers into
 * null, and a silent switch whose failure raises no toast but whose success refreshes the quiet
 * list.
 */
import { renderHook, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { FetchDefaultsProvider } from '@/shell/frame/guard/fetch-defaults-provider'
import { fakeServer, refusal } from '@/testing/fake-server'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { automationsApi } from './automations-api'
import { useWorkspaceAutomationsQuietly } from './use-workspace-automations-quietly'

const BASE = '/workspaces/w1/automations'

// Each wrong shape misses narrowly: a state that is a number, an object where a list belongs, an
// amount sent as text. The last case is a plain server failure.
test.each([
  ['/summary', { wallet: { state: 1 } }, () => automationsApi.getSummary('w1')],
  ['', { automations: {} }, () => automationsApi.getAutomationsQuietly('w1')],
  ['/credit-report', { activeToman: '1', usedToman30d: 1 }, () => automationsApi.getCreditReport('w1')],
  ['/templates/t1/preview', refusal(503, 'DOWN'), () => automationsApi.getTemplatePreview('w1', 't1')],
])('the quiet read "%s" gives null for an answer it cannot use', async (path, answer, read) => {
  fakeServer().answer(BASE + path, answer)
  expect(await read()).toBeNull()
  // Exactly one request: the null comes neither from a read that never asked nor after a retry.
  expect(fakeServer().sent(BASE + path)).toHaveLength(1)
})

test('a silent switch fails to its caller alone, and a successful one reaches the quiet list', async () => {
  const toasts = watchErrorToasts()
  const automation = { id: 'a1', isEnabled: true }
  const switchOff = () => automationsApi.updateAutomation('w1', 'a1', { isEnabled: false }, { silent: true })
  fakeServer().answer(`GET ${BASE}`, () => ({ automations: [automation] }))
  const { result } = renderHook(() => useWorkspaceAutomationsQuietly('w1').data, { wrapper: FetchDefaultsProvider })
  await waitFor(() => expect(result.current?.[0]?.isEnabled).toBe(true))

  fakeServer().refuse(`PATCH ${BASE}/a1`, 403, 'INSUFFICIENT_ROLE')
  await expect(switchOff()).rejects.toMatchObject({ code: 'INSUFFICIENT_ROLE' })
  expect(await toasts()).toEqual([])

  // `Object.assign` changes the shared `automation`, so a later GET answers with `isEnabled`
  // false. The hook can show that only if the write made it read again.
  fakeServer().answer(`PATCH ${BASE}/a1`, ({ body }) => ({ automation: Object.assign(automation, body) }))
  await switchOff()
  await waitFor(() => expect(result.current?.[0]?.isEnabled).toBe(false))
})
