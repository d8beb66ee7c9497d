/*
 * Draws the five header steps as one string, so each row checks order, done marks and the current
 * step together: `>` is current, `x` is done and `-` is still open.
 */
import { expect, test } from 'vitest'
import { onboardingProgress } from './onboarding-progress'

test.each([
  [{ isBookable: true }, false, '>----'],
  [null, true, 'x>---'],
  [
    {
      steps: [
        { key: 'services', done: true },
        { key: 'online_page', done: false },
      ],
    },
    true,
    'x>x--',
  ],
  [{ bookable: true }, true, 'xxxxx'],
  [{ isBookable: false, onboarding: { mode: 'done' } }, true, 'xxxxx'],
])('%j, with a workspace: %s, reads %s', (status, hasWorkspace, marks) => {
  const shown = onboardingProgress(status, hasWorkspace).map(({ done, current }) => (current ? '>' : done ? 'x' : '-'))
  expect(shown.join('')).toBe(marks)
})
