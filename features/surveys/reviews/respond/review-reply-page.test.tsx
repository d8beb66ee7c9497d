import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { currentPlace, replace } from '@/core/router/history'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import type { Review } from '../../model/review'
import { surveyReplyPath } from '../../survey-paths'
import { stashReview } from '../review-stash'
import { ReviewReplyPage } from './review-reply-page'

const field = () => screen.getByRole<HTMLTextAreaElement>('textbox')
const choose = (label: string) => fireEvent.click(screen.getByRole('radio', { name: new RegExp(label) }))

test.each([
  ['stored', undefined, 'برای همه', 'برای شما'],
  ['typed', 'تازه', 'تازه', 'تازه'],
])('the other kind shows its own reply beside a %s text', async (_, typed, before, after) => {
  signInAs('owner')
  fakeServer()
  const replies = { public: { text: 'برای همه', at: '' }, private: { text: 'برای شما' } }
  stashReview({ id: 'r1', publicConsent: true, replies } as Review, 'w1')
  replace(surveyReplyPath('r1'))
  await expect.poll(() => currentPlace().address).toBe(surveyReplyPath('r1'))
  render(<ReviewReplyPage />)
  await screen.findByRole('textbox')

  if (typed) fireEvent.change(field(), { target: { value: typed } })
  expect(field().value).toBe(before)
  choose('پاسخ خصوصی')
  expect(field().value).toBe(after)
  choose('پاسخ عمومی')
  expect(field().value).toBe(before)
})
