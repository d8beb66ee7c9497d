/*
 * Checks that a redirect acts only while the place it was drawn for is still the current one in
 * the history.
 */
import { render } from '@testing-library/react'
import { expect, test } from 'vitest'
import { currentPlace, type Place, push } from './history'
import { Redirect } from './redirect'
import { ShownPlaceContext } from './route-context'

const redirectingPage = (place: Place) => (
  <ShownPlaceContext value={place}>
    <Redirect to="/settings/deposit" />
  </ShownPlaceContext>
)

test('a page that learns late that it must redirect leaves alone whoever has gone on, until they return', () => {
  push('/settings/deposit/setup')
  const left = currentPlace()
  push('/tools')
  const { rerender } = render(redirectingPage(left))
  expect(location.pathname).toBe('/tools')

  push('/settings/deposit/setup')
  // The effect depends on the place, so drawing with the current one runs it again although `to`
  // is unchanged.
  rerender(redirectingPage(currentPlace()))
  expect(location.pathname).toBe('/settings/deposit')
})
