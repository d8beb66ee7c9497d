/*
 * Checks how status words become tones and how an avatar recovers from a picture that fails to
 * load.
 */
import { fireEvent, render } from '@testing-library/react'
import { expect, test } from 'vitest'
import { Avatar } from './avatar'
import { appointmentStatusTone, statusTone } from './status-tone'

// 'Booked' shows that only the general lookup lowers the case first. 'constructor' is a name that
// plain objects inherit, and it must not be taken for a tone.
test.each([
  ['completed', 'neutral', 'success'],
  ['in-progress', 'info', 'neutral'],
  ['Booked', 'neutral', 'success'],
  ['no_show', 'danger', 'danger'],
  ['constructor', 'neutral', 'neutral'],
  [undefined, 'neutral', 'neutral'],
])('%s is %s for an appointment and %s elsewhere', (word, appointment, general) => {
  expect([appointmentStatusTone(word), statusTone(word)]).toEqual([appointment, general])
})

test("a feature's own tones come before the general ones", () => {
  expect(['OPEN', 'paid'].map((word) => statusTone(word, { open: 'info' }))).toEqual(['info', 'success'])
})

test('an avatar falls back to initials, and tries again whenever its address changes', () => {
  const avatar = (src: string) => <Avatar name="سارا" src={src} decorative />
  const { container, rerender } = render(avatar('/a.jpg'))
  fireEvent.error(container.querySelector('img')!)
  expect(container.querySelector('img')).toBeNull()
  expect(container.textContent).toBe('س')

  // Going back to '/a.jpg' matters: it failed before, and has to be tried anew rather than
  // remembered as broken.
  for (const src of ['/b.jpg', '/a.jpg']) {
    rerender(avatar(src))
    expect(container.querySelector('img')?.getAttribute('src')).toBe(src)
  }
})
