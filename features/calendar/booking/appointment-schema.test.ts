/*
 * Runs faulty bookings through the schema and the resolver that react-hook-form uses, so that the
 * summary is built from errors in the shape the form really gets. Each case lays its changes over
 * one valid booking and lists the expected lines.
 */
import { zodResolver } from '@hookform/resolvers/zod'
import { expect, test } from 'vitest'
import { type AppointmentFormInput, appointmentSchema, summarizeErrors } from './appointment-schema'
import { EMPTY_ROW } from './booking-draft'

/**
 * A price of 1 is the lowest that passes.
 */
const row = { serviceId: 's', price: 1, duration: 15 }
/**
 * The end lies 15 minutes after the start; setting both equal gives the case without a length.
 */
const valid = { customerId: 'c', startTime: '1405-08-18T10:00:00', endTime: '1405-08-18T10:15:00', services: [row] }
const HEADING = 'نوبت ثبت نشد. اینها را کامل کنید:'

test.each<[string, Partial<AppointmentFormInput>, string[]]>([
  [
    'no customer and an empty second row',
    { customerId: '', services: [row, EMPTY_ROW] },
    [
      HEADING,
      '• مشتری را انتخاب کنید.',
      '• خدمت ۲: خدمت را انتخاب کنید.',
      '• خدمت ۲: قیمت را بنویسید.',
      '• خدمت ۲: مدت را انتخاب کنید.',
    ],
  ],
  ['eleven services', { services: Array(11).fill(row) }, [HEADING, '• هر نوبت تا ۱۰ خدمت دارد.']],
  ['no length', { endTime: valid.startTime }, [HEADING, '• مدت خدمت را انتخاب کنید تا ساعت پایان حساب شود.']],
  ['a long note', { notes: 'ن'.repeat(501) }, ['نوبت ثبت نشد. مرحله‌های قبل را بررسی کنید.']],
])('the summary of %s', async (_, changes, lines) => {
  const options = { fields: {}, shouldUseNativeValidation: false }
  const { errors } = await zodResolver(appointmentSchema)({ ...valid, ...changes }, undefined, options)
  expect(summarizeErrors(errors).split('\n')).toEqual(lines)
})
