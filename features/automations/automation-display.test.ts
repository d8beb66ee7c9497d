/*
 * Checks the display helpers against small tables of input. The cases sit where a helper changes
 * its answer: blank text, a zero, a null, an unknown group.
 */
import { expect, test } from 'vitest'
import type { Automation, AutomationGroup } from './automation'
import {
  formatPreviewMeta,
  formatStats30dLine,
  getAutomationDisplayName,
  getWalletAlertCopy,
  groupTemplates,
  isVorlaNotificationAutomation,
} from './automation-display'

const automation = (fields: Partial<Automation>): Automation => ({
  id: 'a',
  isEnabled: true,
  automationTemplateId: 't',
  ...fields,
})

// The blank title trims to nothing and yields to the name, itself trimmed. In the second case a
// null name and an empty template title leave the template's key.
test.each([
  [{ display: { titleFa: ' ' }, name: ' نام ' }, 'نام'],
  [{ name: null, automationTemplate: { name: 'key', title: '' } }, 'key'],
  [{}, 'پیامک خودکار'],
])('the name of %j is %s', (fields, name) => expect(getAutomationDisplayName(automation(fields))).toBe(name))

test("the display's key alone decides what is a notice of the platform", () => {
  const agenda = automation({ automationTemplate: { name: 'staff_agenda' } })
  // Both have the template name "staff_agenda". Without a display that name decides; with one, its
  // key wins and the name is not consulted.
  expect([agenda, { ...agenda, display: { key: 'credit_cashback' } }].map(isVorlaNotificationAutomation)).toEqual([
    true,
    false,
  ])
})

test('templates stand in the order of their groups, and those of an unknown one last', () => {
  // "new" is no known group and the last template has none, so both end under `null` in the order
  // they came: "0,3". Known groups without templates get no section.
  const templates = ['new', 'care', 'appointment', undefined].map((group, index) => ({
    id: String(index),
    name: 'key',
    display: { group: group as AutomationGroup },
  }))
  const sections = groupTemplates(templates).map(({ group, templates }) => `${group} ${templates.map(({ id }) => id)}`)
  expect(sections).toEqual(['appointment 2', 'care 1', 'null 0,3'])
})

// An unreadable figure counts as 0, so the first case has nothing to tell. The second drops its
// reason because nothing went unsent.
test.each([
  [{ sent: 0, notSent: 'x' }, null],
  [{ sent: '12', notSent: 0, topNotSentReasonFa: 'ساعت سکوت' }, '۳۰ روز گذشته: ۱۲ ارسال شد · ۰ نرفت'],
  [{ notSent: 2, topNotSentReasonFa: 'ساعت سکوت' }, '۳۰ روز گذشته: ۰ ارسال شد · ۲ نرفت، چون ساعت سکوت'],
])('the figures %j', (stats, line) => expect(formatStats30dLine(stats)).toBe(line))

test.each([
  [9000, true, true],
  [9000, false, false],
  [0, true, false],
])('a monthly cost of %i, asked for: %s, is told: %s', (costToman, isAsked, isTold) => {
  const line = formatPreviewMeta({ text: '', parts: 1, costToman: 150, monthlyEstimate: { costToman } }, isAsked)
  expect(line.includes('در ماه')).toBe(isTold)
})

// Zero days left is still a number and is told as such; only a missing number gives the general
// warning.
test.each([
  [{ state: 'low', daysLeft: 0 }, expect.stringContaining('حدود ۰ روز')],
  [{ state: 'low', daysLeft: null }, expect.stringContaining('کم است')],
  [{ state: 'empty', blockedCount7d: 3 }, expect.stringContaining('این هفته')],
  [{ state: 'empty' }, expect.stringContaining('نمی‌رسند')],
  [{ state: 'ok', daysLeft: 2 }, null],
])('the alert for the wallet %j', (wallet, text) => expect(getWalletAlertCopy({ wallet })).toEqual(text))
