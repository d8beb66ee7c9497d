/*
 * Checks both sides of command-words on one made-up command: reading words into input, and listing
 * its fields.
 */
import { expect, test } from 'vitest'
import { z } from 'zod'
import { describeCommand, inputOfWords } from './command-words'
import { command } from './platform/route'

const input = z.object({
  code: z.string().describe('As printed on the receipt.'),
  amount: z.number().default(5),
  by: z.enum(['card', 'cash']).optional(),
})
const pay = command('pay', { about: 'A customer pays.', input }, () => {})

test('a word becomes what its field takes, and a misspelt field is not passed over', () => {
  // The same 123 stays text for `code` and becomes a number for `amount`. Only the first "="
  // splits, and "a=b", neither a choice nor JSON, is returned unchanged.
  expect(inputOfWords(pay, ['code=123', 'amount=123', 'by=a=b'])).toEqual({ code: '123', amount: 123, by: 'a=b' })
  expect(() => inputOfWords(pay, ['amuont=1'])).toThrow('amuont')
})

test('the list says what each field takes', () => {
  expect(describeCommand(pay).split('\n')).toEqual([
    'pay: A customer pays.',
    '    code=<string> (required) As printed on the receipt.',
    '    amount=<number> (default 5)',
    '    by=<card|cash> (optional)',
  ])
})
