/*
 * Checks the way from a draft to a request. The first tests build drafts, compare the errors found
 * for creating and for editing, and look at the request bodies made from them. The last one runs
 * updateMethod against a fake server and reads the body that was sent. Expected messages mostly
 * come from the copy of the bank transfer, so most rewording there does not break a case.
 */
import { expect, test } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { BANK_TRANSFER_MESSAGES as MESSAGES } from '../bank-transfer/bank-transfer-copy'
import type { PaymentMethod } from '../payment-method'
import {
  createBodyOf,
  draftErrorsOf,
  draftOf,
  type MethodDraft,
  type MethodErrors,
  newDraft,
  providerChange,
  updateBodyOf,
} from './method-draft'
import { updateMethod } from './update-method'

/**
 * A valid number of sixteen digits from which the wrong ones are made: without its first digit it
 * is incomplete, and with 4 as its last digit it is complete but invalid.
 */
const cardNumber = '6037991234567893'

// Each row gives the fields laid over a new draft and the full set of errors expected. A holder
// name of spaces counts as empty and is no error while the card is for staff only; a public card
// needs both its number and its holder.
test.each<[Partial<MethodDraft>, MethodErrors]>([
  [{ holderName: '  ' }, {}],
  [
    { cardNumber: cardNumber.slice(1), sheba: '82' },
    { cardNumber: MESSAGES.cardIncomplete, sheba: MESSAGES.shebaIncomplete },
  ],
  [
    { sheba: '820540102680020817909003', holderName: 'م' },
    { sheba: MESSAGES.shebaInvalid, holderName: MESSAGES.holderName },
  ],
  [{ checkoutVisibility: 'PUBLIC', cardNumber }, { holderName: MESSAGES.publicNeedsDetails }],
  [{ checkoutVisibility: 'PUBLIC', holderName: 'مریم' }, { cardNumber: MESSAGES.publicNeedsDetails }],
  [
    { name: ' ', cardNumber: '6037991234567894' },
    { name: 'نام روش پرداخت را بنویسید.', cardNumber: MESSAGES.cardInvalid },
  ],
])('a card with %j is judged alike when new and when edited', (fields, errors) => {
  const draft = { ...newDraft('BANK_TRANSFER'), ...fields }
  expect([draftErrorsOf(draft, 'create'), draftErrorsOf(draft, 'edit')]).toEqual([errors, errors])
})

test('a new gateway needs the credentials of its provider, and sends no others', () => {
  const zarinpal = {
    ...newDraft('ONLINE_GATEWAY'),
    clientId: ' id ',
    username: 'me',
    clientSecret: '  ',
    password: 'p ',
  }
  expect(Object.keys(draftErrorsOf(zarinpal, 'create'))).toEqual(['merchantId'])

  // The change is spread last so that its provider and name win. The left over merchantId stays in
  // the draft, which shows below that the configuration leaves it out.
  const digipay = { ...zarinpal, merchantId: 'left over', ...providerChange(zarinpal, 'digipay') }
  expect(Object.keys(draftErrorsOf(digipay, 'create'))).toEqual(['clientSecret'])
  const { name, provider, configuration } = createBodyOf({ ...digipay, clientSecret: 's' }, 'ONLINE_GATEWAY')
  expect([name, provider]).toEqual(['دیجی‌پی', 'digipay'])
  expect(configuration).toEqual({ clientId: 'id', clientSecret: 's', username: 'me', password: 'p ' })
  expect(providerChange({ ...digipay, name: 'درگاه من' }, 'zarinpal').name).toBe('درگاه من')
})

test('an edit neither shows nor replaces the stored secrets, even when an answer holds them', () => {
  const configuration = { clientId: 'id', username: 'me', clientSecret: 'leaked', password: 'leaked' }
  // The provider is stored in capitals here; draftOf lowers it, without which the digipay
  // configuration would not be chosen.
  const stored = { name: 'اقساط', type: 'ONLINE_GATEWAY', provider: 'DIGIPAY', checkoutVisibility: 'PUBLIC' } as const
  const draft = draftOf({ id: 'p1', sortOrder: 1, ...stored, configuration } satisfies PaymentMethod)
  expect(JSON.stringify(draft)).not.toContain('leaked')
  expect(draftErrorsOf(draft, 'edit')).toEqual({})
  expect(updateBodyOf({ ...draft, password: ' ' }).configuration).toEqual({ clientId: 'id', username: 'me' })
})

test('a corrected name goes onto the card that is stored by now, not onto the one that was read', async () => {
  signInAs()
  const configuration = { cardNumber, holderName: 'سارا' }
  const methods = '/workspace/w1/payment-methods'
  fakeServer().answer(`GET ${methods}`, [{ id: 'p1', name: 'کارت', type: 'BANK_TRANSFER', configuration }])
  fakeServer().answer(`PATCH ${methods}/p1`, { paymentMethod: { id: 'p1' } })
  await updateMethod('w1', 'p1', { holderName: 'سارا کریمی' })
  // The change held the holder name alone, so the card number in the body can only come from the
  // answer to the GET. Name, visibility and switch are equal before and after, and are left out.
  expect(fakeServer().sent(`PATCH ${methods}/p1`)[0]?.body).toEqual({
    configuration: { cardNumber, holderName: 'سارا کریمی' },
  })
})
