/*
 * Renders one run's row per case and compares its whole text, so labels, digits and order are
 * checked together.
 */
import { render } from '@testing-library/react'
import { expect, test } from 'vitest'
import type { AutomationRun } from '../automation'
import { RunRow } from './run-row'

test.each([
  [{ customerName: 'لیلا', startedAt: '1399-02-10T23:30' }, 'لیلایادآوری · چهارشنبه ۱۰ اردیبهشت ۱۳۹۹ ۲۳:۳۰ارسال شد'],
  [{ customerName: ' ', startedAt: 'soon 12' }, 'یادآوریsoon ۱۲ارسال شد'],
  [{ status: 'skipped', skipReason: 'NEW_CODE' }, 'یادآورینرفتNEW_CODE'],
  [{ status: 'paused', skipReason: 'QUIET_HOURS' }, 'یادآورینامشخص'],
])('the row of %j', (fields, text) => {
  // `fields` is spread last so a case can replace the status. The cast admits `paused`, which the
  // status type lacks.
  const run = { id: 'r', status: 'completed', ...fields } as AutomationRun
  expect(render(<RunRow run={run} automationName="یادآوری" />).container.textContent).toBe(text)
})
