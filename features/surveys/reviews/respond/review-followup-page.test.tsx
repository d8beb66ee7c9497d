/*
 * Checks that the follow-up form sends only the field that was changed: the state is switched, the
 * stored note is left as it is, and the request must carry the state alone.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { currentPlace, replace } from '@/core/router/history'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { surveyFollowupPath } from '../../survey-paths'
import { ReviewFollowupPage } from './review-followup-page'

test('a new state leaves a note alone that may have been written elsewhere meanwhile', async () => {
  signInAs('owner')
  fakeServer().answer('PATCH /workspace/w1/reviews/r1', {})
  const review = { id: 'r1', followupState: 'none', internalNote: 'قدیمی' }
  fakeServer().answer('GET /workspace/w1/reviews', { items: [review] })
  replace(surveyFollowupPath('r1'))
  // The page takes the review's id from the address, so the address has to be in place before the
  // first render.
  await expect.poll(() => currentPlace().address).toBe(surveyFollowupPath('r1'))
  const { container } = render(<ReviewFollowupPage />)
  // This needs a last tile other than the stored none, or the form would have no change to send.
  fireEvent.click((await screen.findAllByRole('radio')).at(-1)!)
  fireEvent.submit(container.querySelector('form')!)
  // The whole body is compared, so an internalNote sent along would fail the test, even with its
  // old text.
  await waitFor(() =>
    expect(
      fakeServer()
        .sent('PATCH .*')
        .map(({ body }) => body),
    ).toEqual([{ followupState: expect.any(String) }]),
  )
})
