/*
 * Checks what the reply field shows as the kind goes from public to private and back. Each row
 * gives the stored replies, a text typed beforehand if any, and the field's value under the public
 * and under the private kind.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { currentPlace, replace } from '@/core/router/history'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { surveyReplyPath } from '../../survey-paths'
import { ReviewReplyPage } from './review-reply-page'

const field = () => screen.getByRole<HTMLTextAreaElement>('textbox')
const choose = (label: string) => fireEvent.click(screen.getByRole('radio', { name: new RegExp(label) }))

/**
 * With a public reply alone, the text goes along to the private kind, which has none of its own to
 * lose. With a private reply alone, the public field must stay empty on the way back.
 */
const forAll = { public: { text: 'برای همه', at: '' } }
const forHer = { private: { text: 'برای شما' } }

test.each([
  ['both replies', { ...forAll, ...forHer }, undefined, 'برای همه', 'برای شما'],
  ['a private reply', forHer, undefined, '', 'برای شما'],
  ['a public reply', forAll, undefined, 'برای همه', 'برای همه'],
  ['a typed text', { ...forAll, ...forHer }, 'تازه', 'تازه', 'تازه'],
])(
  'with %s, a change of the kind brings no stored reply to a wrong place',
  async (_, replies, typed, before, after) => {
    signInAs('owner')
    fakeServer().answer('GET /workspace/w1/reviews', { items: [{ id: 'r1', publicConsent: true, replies }] })
    replace(surveyReplyPath('r1'))
    // The page reads the review's id from the address, so rendering waits for it.
    await expect.poll(() => currentPlace().address).toBe(surveyReplyPath('r1'))
    render(<ReviewReplyPage />)
    await screen.findByRole('textbox')

    if (typed) fireEvent.change(field(), { target: { value: typed } })
    expect(field().value).toBe(before)
    choose('پاسخ خصوصی')
    expect(field().value).toBe(after)
    choose('پاسخ عمومی')
    // Back at the first kind, the field must read as it did before: the detour may neither lose a
    // text nor bring one along.
    expect(field().value).toBe(before)
  },
)
