/*
 * Checks `customerSchema` by changing one field of a valid person at a time and comparing the
 * first message, which is undefined when the input passes.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { PHONE_RULE } from '@/core/phone'
import { customerSchema } from './customer-schema'
import { CUSTOMER_RULE_COPY } from './form-copy'

/**
 * The two-letter first name is deliberate: it passes, while the single letter below is too short.
 */
const person = { firstName: 'نی', lastName: 'سپهری', phone: '09351234567' }

// 1300-01-01 and 1405-08-18 are the outermost days that pass. 1370-07-31 has the right shape, but
// the seventh Jalali month has 30 days.
test.each([
  [{}, undefined],
  [{ firstName: 'ن' }, CUSTOMER_RULE_COPY.firstNameShort],
  [{ lastName: 'س'.repeat(51) }, CUSTOMER_RULE_COPY.lastNameLong],
  [{ phone: '9351234567' }, PHONE_RULE],
  [{ email: 'nika@example' }, CUSTOMER_RULE_COPY.email],
  [{ birthDate: '1405-08-18' }, undefined],
  [{ birthDate: '1300-01-01T08:00' }, undefined],
  [{ birthDate: '1405-08-19' }, CUSTOMER_RULE_COPY.birthDateRange],
  [{ birthDate: '1299-12-29' }, CUSTOMER_RULE_COPY.birthDateRange],
  [{ birthDate: '1370/05/14' }, CUSTOMER_RULE_COPY.birthDateUnreadable],
  [{ birthDate: '1370-07-31' }, CUSTOMER_RULE_COPY.birthDateUnreadable],
  [{ notes: 'ی'.repeat(1001) }, CUSTOMER_RULE_COPY.notesLong],
])('case %# of the form, just after midnight in Tehran', (fields, message) => {
  // This is 18 Aban 1405 in Tehran but still 20:40 of the previous day in UTC, so a "today" taken
  // from UTC would refuse 1405-08-18.
  vi.setSystemTime('2026-11-09T00:10:00+03:30')
  onTestFinished(() => void vi.useRealTimers())
  expect(customerSchema.safeParse({ ...person, ...fields }).error?.issues[0]?.message).toBe(message)
})
