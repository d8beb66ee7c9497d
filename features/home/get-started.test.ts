/*
 * Checks how raw setup steps become the view of the home page: which steps count, which one is
 * offered next, and when nothing is shown at all.
 */
import { expect, test } from 'vitest'
import { essentialSteps, getStartedView, isWorkspaceBookable } from './get-started'

const done = (key: string) => ({ key, done: true })
const open = (key: string) => ({ key })

test('essential steps come in their fixed order, the first of each key, and nothing else', () => {
  // Order comes from the fixed key list, not the input; the open "services" wins because it comes
  // before the done one.
  expect(essentialSteps([open('services'), null, done('services'), open('logo'), done('working_hours')])).toEqual([
    done('working_hours'),
    open('services'),
  ])
  expect(essentialSteps({})).toEqual([])
})

// In the last row only the owner's step is left, so a non-owner gets it after all.
test.each([
  [true, [open('business_type'), open('services')], 'business_type', 0],
  [false, [open('business_type'), open('services')], 'services', 0],
  [false, [open('business_type'), done('services')], 'business_type', 1],
])('owner %s, steps %j: %s is next', (isOwner, steps, key, doneCount) => {
  expect(getStartedView({ steps }, { isOwner })).toEqual({
    mode: 'progress',
    steps,
    done: doneCount,
    total: 2,
    current: { key },
  })
})

// The last case hides the setup although the workspace is not bookable: its only open step is not
// essential.
test.each([null, {}, { steps: [done('services'), open('logo')], isBookable: false }])('%j shows no setup', (status) => {
  expect(getStartedView(status, { isOwner: true })).toEqual({ mode: 'hidden' })
})

// A real boolean in isBookable wins, even false; 'yes' is not one, so bookable decides.
test.each([
  [{ isBookable: false, bookable: true }, false],
  [{ bookable: true }, true],
  [{ isBookable: 'yes' as never, bookable: false }, false],
])('%j is bookable: %s', (status, bookable) => expect(isWorkspaceBookable(status)).toBe(bookable))
