/*
 * Checks how the featured services picker treats missing and inactive services, and how the hex
 * field behaves while a colour is being typed. The picker gets its services from a fake server,
 * and the field runs inside a small stateful parent.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { FeaturedServicesPicker } from './featured-services-picker'
import { HexColorField } from './hex-color-field'

/**
 * Waiting for the checkbox of 'c' makes sure that the list has replaced the loading state before a
 * test looks at it.
 */
async function pickerWith(featured: string[]) {
  signInAs()
  const services = ['a', 'b', 'c', 'off'].map((id) => ({ id, name: id, isActive: id !== 'off' }))
  fakeServer().answer('GET /workspace/:id/services', { services })
  const onChange = vi.fn()
  render(<FeaturedServicesPicker workspaceId="w1" featured={featured} onChange={onChange} />)
  return { onChange, lastBox: await screen.findByRole<HTMLButtonElement>('checkbox', { name: 'c' }) }
}

test('a featured service that was deleted gives up its place', async () => {
  const { onChange, lastBox } = await pickerWith(['gone', 'b', 'gone too'])
  // Row text is the name followed by the place. Both unknown ids are dropped, so 'b' is first
  // rather than second.
  expect(screen.getAllByRole('listitem').map((row) => row.textContent)).toEqual(['a', 'b۱', 'c'])
  fireEvent.click(lastBox)
  expect(onChange).toHaveBeenCalledExactlyOnceWith(['b', 'c'])
})

test('one that is only switched off keeps it', async () => {
  const { lastBox } = await pickerWith(['off', 'b', 'a'])
  expect(screen.getAllByRole('listitem').map((row) => row.textContent)).toEqual(['a۳', 'b۲', 'c'])
  // The inactive service has no row but still counts, so the three ids fill the limit and 'c'
  // cannot be ticked.
  expect(lastBox.disabled).toBe(true)
})

/**
 * Feeds each accepted colour back as the value, which is what could overwrite the text being
 * typed.
 */
function Field() {
  const [color, setColor] = useState('#112233')
  return <HexColorField slot={{ key: 'accent', label: 'accent' }} value={color} onChange={setColor} />
}

test.each([
  ['#ABC', '#ABC', '#aabbcc', 'false'],
  ['abc', 'abc', '#aabbcc', 'false'],
  ['ffe0f0', 'ffe0f0', '#ffe0f0', 'false'],
  ['#ab', '#ab', '#112233', 'true'],
])('typing %s shows %s and sets %s', (typed, shown, color, invalid) => {
  render(<Field />)
  const field = screen.getByRole<HTMLInputElement>('textbox')
  // Sends one character at a time, because a prefix can be a colour too: 'ffe' already sets
  // #ffffee, and the field must still let the rest follow.
  for (const end of Array.from(typed, (_, index) => index + 1))
    fireEvent.change(field, { target: { value: typed.slice(0, end) } })
  const well = screen.getByLabelText<HTMLInputElement>('انتخاب accent')
  expect([field.value, well.value, field.getAttribute('aria-invalid')]).toEqual([shown, color, invalid])
})
