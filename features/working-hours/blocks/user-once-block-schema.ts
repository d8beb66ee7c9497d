/*
 * Defines what the closed-hours form accepts and the message for each failure. Single fields are
 * checked for shape, then the two times as a pair; an end of 10:00 with a start of 11:00 is
 * reported on endTime, so the message appears under that field.
 */
import * as z from 'zod/mini'
import { isValidTimeRange, TIME_OF_DAY } from '@/core/dates/time-of-day'

const ONCE_BLOCK_COPY = {
  noWorkspace: 'مجموعه پیدا نشد. صفحه را دوباره باز کنید.',
  noDate: 'تاریخ را انتخاب کنید.',
  badTime: 'ساعت را مثل ۰۹:۳۰ بنویسید.',
  endBeforeStart: 'زمان پایان باید بعد از زمان شروع باشد',
}

/**
 * A missing value and a badly written one give the same message.
 */
const timeOfDaySchema = z.string(ONCE_BLOCK_COPY.badTime).check(z.regex(TIME_OF_DAY, ONCE_BLOCK_COPY.badTime))

/** The form of a member's closed hours on one day. */
export const userOnceBlockSchema = z
  .object({
    workspaceId: z.uuid(ONCE_BLOCK_COPY.noWorkspace),
    date: z.string(ONCE_BLOCK_COPY.noDate).check(z.minLength(1, ONCE_BLOCK_COPY.noDate)),
    startTime: timeOfDaySchema,
    endTime: timeOfDaySchema,
  })
  .check(
    z.refine(({ startTime, endTime }) => isValidTimeRange(startTime, endTime), {
      path: ['endTime'],
      error: ONCE_BLOCK_COPY.endBeforeStart,
    }),
  )

export type UserOnceBlockValues = z.infer<typeof userOnceBlockSchema>
