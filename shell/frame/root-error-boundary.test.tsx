/*
 * Drives the boundary through a child that throws on demand, then presses the retry button. One
 * test expects the panel to be drawn again in place, the other a reload of the document.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { beforeEach, expect, test, vi } from 'vitest'
import { recentClientErrors } from '@/core/telemetry/client-errors'
import { RootErrorBoundary } from './root-error-boundary'

let failure: unknown

function Panel() {
  if (failure) throw failure
  return <p>panel</p>
}

function failAndRetry(thrown: unknown) {
  failure = thrown
  render(
    <RootErrorBoundary>
      <Panel />
    </RootErrorBoundary>,
    { onCaughtError() {} },
  )
  // Cleared before the click, so that a redraw would succeed.
  failure = null
  fireEvent.click(screen.getByRole('button', { name: 'دوباره امتحان کنید' }))
}

beforeEach(() => void vi.useFakeTimers())

test('a failed drawing is reported and can be tried again', () => {
  failAndRetry('not even an error')
  expect(recentClientErrors().at(-1)).toContain('boundary not even an error')
  expect(screen.queryByText('panel')).not.toBeNull()
})

// The boundary goes by the error's name alone, so a plain Error renamed to PageLoadError is
// enough.
test('code that did not load is tried again in a fresh document', () => {
  const reload = vi.spyOn(window.location, 'reload').mockImplementation(() => {})
  failAndRetry(Object.assign(new Error('lost'), { name: 'PageLoadError' }))
  expect(reload).toHaveBeenCalledOnce()
})
