/*
 * Pins down which automations count as credit rules, how defaults and stored values merge, and how
 * short amounts round.
 */
import { expect, test } from 'vitest'
import {
  formatTomanShort,
  getAutomationRecipeConfig,
  getAutomationRecipeFields,
  getRecipeFieldOptions,
  isCreditRecipeTemplate,
} from './credit-recipes'

// The unknown key "credit_new" passes by its numeric text alone; a blank text and null are no
// numbers.
test.each([
  ['credit', 'credit_birthday', {}, true],
  ['credit', 'credit_issued', { percent: 5 }, false],
  ['credit', 'credit_new', { amount: '50000' }, true],
  ['credit', 'credit_new', { amount: ' ', n: null }, false],
  ['appointment', 'credit_cashback', { percent: 5 }, false],
] as const)('%s, %s with %j is a rule: %s', (group, key, defaultConfig, isRule) => {
  expect(isCreditRecipeTemplate({ id: 't', name: key, display: { group, key }, defaultConfig })).toBe(isRule)
})

test("a rule has its template's fields, and its own values over the defaults", () => {
  const rule = {
    id: 'a',
    isEnabled: true,
    automationTemplateId: 't',
    config: { n: 4, percent: 7 },
    automationTemplate: { name: 'key', defaultConfig: { expiresInDays: '30', percent: 10 } },
  }
  // `n` is no field here, since the template lacks it, yet the merged config keeps it.
  expect(getAutomationRecipeFields(rule)).toEqual(['percent', 'expiresInDays'])
  expect(getAutomationRecipeConfig(rule)).toEqual({ percent: 7, expiresInDays: 30, n: 4 })
  expect(getRecipeFieldOptions('percent', 10, 7, undefined).map(({ value }) => value)).toEqual([3, 5, 7, 10, 15])
})

// The unit is picked before rounding: 999,999 / 100 rounds to 10,000 tenths, so it reads 1000
// thousand, not 1 million.
test.each([
  [-5, '۰'],
  [2500, '۲٫۵ هزار'],
  [1150, '۱٫۲ هزار'],
  [999_999, '۱۰۰۰ هزار'],
  ['1250000', '۱٫۳ میلیون'],
])('%s toman in short is %s', (amount, text) => expect(formatTomanShort(amount)).toBe(text))
