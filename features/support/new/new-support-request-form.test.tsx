/*
 * Submits a form filled from the assistant's draft and compares what reached the fake server. It
 * draws under `StrictMode`, so the draft must survive being drawn twice.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { StrictMode } from 'react'
import { expect, test } from 'vitest'
import { reportBoundaryError } from '@/core/telemetry/client-errors'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { SUPPORT_COPY } from '../support-copy'
import { readNewTicketQuery } from '../support-paths'
import { useSupportPrefillStore } from '../support-prefill-store'
import { NewSupportRequestForm } from './new-support-request-form'

const CREATE = 'POST /workspaces/w1/support-tickets'

// In the first case the query's route is not a path inside the app, so the draft's own route is
// sent. In the second the query's route wins, and `appLog=1` adds the error reported beforehand.
test.each([
  ['route=//example.com', { route: '/calendar' }],
  ['route=/settings/app&appLog=1', { route: '/settings/app', appLog: expect.stringMatching(/^web errors:\n.*broke/) }],
])("the assistant's draft serves one visit, and is sent from ?%s with its context", async (search, context) => {
  signInAs()
  fakeServer().answer(CREATE, {})
  reportBoundaryError(new Error('broke'))
  useSupportPrefillStore.getState().setPrefill('م'.repeat(5000), '/calendar')
  render(<NewSupportRequestForm query={readNewTicketQuery(new URLSearchParams(search))} />, { wrapper: StrictMode })
  // The store is empty once the form is mounted, yet the body sent below shows that the form kept
  // its copy.
  expect(useSupportPrefillStore.getState().body).toBeNull()

  fireEvent.click(screen.getByRole('button', { name: SUPPORT_COPY.submit }))
  // The answer held no ticket, which is no success.
  await screen.findByText(SUPPORT_COPY.submitFailed)
  // The draft had 5000 letters and 4000 are sent, since the first text is cut to the limit.
  expect(fakeServer().sent(CREATE)[0]?.body).toEqual({
    body: 'م'.repeat(4000),
    source: 'form',
    context: { ...context, userAgent: navigator.userAgent },
  })
})
