/*
 * Checks the choice, order and state of the display's rows at one fixed moment.
 */
import { expect, test } from 'vitest'
import { displayRows } from './display-rows'

const NOW = Date.UTC(2026, 10, 9, 8)
const at = (minutes: number) => new Date(NOW + minutes * 60_000).toISOString()

/** Half an hour long, and named after its start in minutes from now. */
const visit = (start: number) => ({
  appointmentId: String(start),
  startTime: at(start),
  endTime: at(start + 30),
  customerFirstName: '',
  serviceName: '',
  staffName: '',
})

test('the eight earliest visits that are left stand once each, with one marked as next', () => {
  // The visit at -46 ended 16 minutes ago, past the 15 that it may stay. The one at 20 comes twice
  // but stands once, and 60 would be the ninth row.
  const upcoming = [50, -46, -40, -30, -10, 0, 20, 30, 40, 60].map(visit)
  const rows = displayRows({ next: visit(20), upcoming }, NOW)
  expect(rows.map(({ item, state }) => `${item.appointmentId} ${state}`).join(', ')).toBe(
    '-40 past, -30 past, -10 now, 0 now, 20 next, 30 later, 40 later, 50 later',
  )
})
