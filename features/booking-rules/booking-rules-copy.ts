/*
 * Holds the Persian texts for the booking rules, the policy note and the waitlist. Most entries
 * are fixed strings; the functions build sentences around a value. Parameters typed as string are
 * inserted as they come, so the caller formats digits and units first, while numbers are turned
 * into Persian digits here.
 */
import { toPersianDigits } from '@/core/digits'
import type { BookingApproval } from '@/core/workspace/workspace'
import type { StatusTone } from '@/kit/marks/status-tone'
import type { WaitlistStatus } from './booking-rules'

/**
 * The satisfies check makes a new BookingApproval member fail to compile until it has a title, and
 * still keeps the exact keys of the object.
 */
export const APPROVAL_TITLES = {
  manual: 'همیشه با تأیید من',
  returning_auto: 'مشتری‌های قبلی خودکار',
  always_auto: 'همیشه خودکار',
} satisfies Record<BookingApproval, string>

export const APPROVAL_HELP = {
  manual: 'همهٔ نوبت‌ها منتظر تأیید شما می‌مانند.',
  returning_auto: 'نوبت مشتری‌های قبلی خودکار تأیید می‌شود.',
  always_auto: 'همهٔ نوبت‌ها همان لحظه تأیید می‌شوند.',
} satisfies Record<BookingApproval, string>

/** A rule's row and its sheet carry the same title. */
export const RULE_TITLES = {
  onlineAudience: 'نوبت‌دهی آنلاین',
  approval: 'تأیید نوبت',
  minNoticeMinutes: 'حداقل فاصله تا نوبت',
  horizonDays: 'تا چند روز آینده',
  selfService: 'لغو و جابه‌جایی',
  preview: 'قوانین مجموعه',
  approvalTimeoutMinutes: 'مهلت تأیید شما',
  slotStepMinutes: 'شروع نوبت‌ها هر',
  bufferMinutes: 'فاصله بین دو نوبت',
  maxGapMinutes: 'سقف فاصلهٔ خالی',
  dailyOnlineCap: 'سقف روزانهٔ نوبت آنلاین',
  maxOpenPerCustomer: 'نوبت باز هر مشتری',
  noShow: 'بعد از چند بار نیامدن',
}

/**
 * Covers fewer rules than RULE_TITLES: onlineAudience, approval and slotStepMinutes have no entry,
 * so a lookup by any title key would not type-check.
 */
export const RULE_DESCRIPTIONS = {
  minNoticeMinutes: 'مشتری نمی‌تواند برای زودتر از این نوبت بگیرد.',
  horizonDays: 'مشتری روزهای بعد از این را برای نوبت نمی‌بیند.',
  selfService: 'مشتری از «نوبت‌های من» این کار را می‌کند و شما خبر می‌گیرید.',
  preview: 'مشتری این را در صفحهٔ اختصاصی و موقع نوبت گرفتن می‌بیند.',
  approvalTimeoutMinutes: 'نوبتِ تأییدنشده بعد از این مدت لغو می‌شود و مشتری خبر می‌گیرد.',
  bufferMinutes: 'بعد از هر نوبت آنلاین، این مدت خالی می‌ماند.',
  maxGapMinutes: 'ساعت‌هایی که فاصلهٔ خالی بیشتر از این بسازند، به مشتری نشان داده نمی‌شوند.',
  dailyOnlineCap: 'با رسیدن به سقف، نوبت آنلاین آن روز بسته می‌شود.',
  maxOpenPerCustomer: 'یک مشتری بیشتر از این تعداد نوبت آینده را نمی‌تواند آنلاین بگیرد.',
  noShow: 'نیامدن‌های ۱۲ ماه گذشتهٔ هر مشتری شمرده می‌شود.',
}

/**
 * One entry can stand for several stored fields: noShow covers the threshold and its action,
 * selfService the cancel and reschedule settings. Approval is not among them; its texts are
 * approvalSaved and approvalFailed in RULES_COPY.
 */
export const RULE_SAVED_TOASTS = {
  onlineAudience: 'مخاطبان نوبت آنلاین ذخیره شدند',
  approvalTimeoutMinutes: 'مهلت تأیید ذخیره شد',
  minNoticeMinutes: 'حداقل فاصله تا نوبت ذخیره شد',
  horizonDays: 'بازهٔ نوبت‌دهی ذخیره شد',
  slotStepMinutes: 'زمان‌بندی شروع نوبت‌ها ذخیره شد',
  bufferMinutes: 'فاصلهٔ بین نوبت‌ها ذخیره شد',
  maxGapMinutes: 'سقف فاصلهٔ خالی ذخیره شد',
  maxOpenPerCustomer: 'سقف نوبت باز ذخیره شد',
  dailyOnlineCap: 'سقف روزانه ذخیره شد',
  noShow: 'قانون نیامدن ذخیره شد',
  selfService: 'تنظیم لغو و جابه‌جایی ذخیره شد',
  customerNoteMode: 'تنظیم توضیح مشتری ذخیره شد',
  recommended: 'قوانین پیشنهادی ذخیره شدند',
}

export const RULES_COPY = {
  loadFailed: 'قوانین نوبت‌دهی دریافت نشد.',
  saveFailed: 'قوانین نوبت‌دهی ذخیره نشد. دوباره امتحان کنید.',
  approvalSaved: 'روش تأیید نوبت ذخیره شد',
  approvalFailed: 'روش تأیید نوبت ذخیره نشد. دوباره امتحان کنید.',
  byPhone: 'با تماس',
  customerGroup: 'آنچه مشتری می‌بیند',
  preview: 'پیش‌نمایش',
  noteWritten: 'نوشته‌اید',
  noteMissing: 'ننوشته‌اید',
  more: 'تنظیمات بیشتر',
  less: 'تنظیمات کمتر',
  customerNote: 'توضیح مشتری موقع نوبت',
  customerNoteOn: 'مشتری موقع ثبت نوبت می‌تواند چند خط برای شما بنویسد.',
  customerNoteOff: 'مشتری جایی برای نوشتن توضیح ندارد.',
  deposit: 'گرفتن بیعانه',
  oneCustomer: 'برای یک مشتری، در صفحهٔ خودش «نوبت آنلاین» را خاموش کنید.',
}

/**
 * Explains the options that a bare value leaves unclear: no approval timeout (null), any gap
 * (null) and no gap (0).
 */
export const RULE_OPTION_HINTS = {
  noTimeout: 'نوبت تا وقتی تأیید یا رد کنید منتظر می‌ماند.',
  anyGap: 'مشتری هر ساعت خالی را می‌بیند.',
  noGap: 'نوبت‌ها پشت سر هم چیده می‌شوند.',
  // Takes a finished list of clock times, such as the one slotStepExample builds.
  example: (times: string) => `مثلاً ${times}`,
}

/**
 * The actionMissing text speaks of three choices, so it has to change if NO_SHOW_ACTIONS gains or
 * loses a member.
 */
export const NO_SHOW_COPY = {
  threshold: 'تعداد نیامدن',
  action: 'بعد از آن',
  depositsOff: 'برای این گزینه، اول بیعانه را روشن کنید.',
  actionMissing: 'یکی از این سه را انتخاب کنید.',
}

/**
 * The deadline is a single value, freeCancelUntilHours, for cancelling, moving and getting a
 * deposit back; alsoDeposit tells the owner about that last effect.
 */
export const SELF_SERVICE_COPY = {
  cancel: 'مشتری خودش لغو کند',
  cancelOff: 'برای لغو باید با شما تماس بگیرد.',
  reschedule: 'مشتری خودش جابه‌جا کند',
  rescheduleOn: 'هر نوبت فقط یک بار.',
  rescheduleOff: 'برای جابه‌جایی باید با شما تماس بگیرد.',
  until: 'تا کی',
  deadline: 'مهلت لغو و جابه‌جایی',
  alsoDeposit: 'مهلت پس گرفتن بیعانه هم همین است.',
}

export const PREVIEW_COPY = { chips: 'زیر نام مجموعه', ownerNote: 'از طرف مجموعه' }

export const PROPOSAL_COPY = {
  eyebrow: 'پیشنهاد ورلا',
  title: 'قوانینی که بیشتر مجموعه‌ها با آن شروع می‌کنند',
  accept: 'استفاده از پیشنهاد',
  later: 'بعداً',
  notice: (time: string) => `مشتری دست‌کم ${time} قبل نوبت بگیرد.`,
  horizon: (days: string) => `تا ${days} آینده را برای نوبت ببیند.`,
  timeout: (time: string) => `اگر نوبتی را تا ${time} تأیید نکنید، لغو شود و مشتری خبردار شود.`,
  // Unlike its neighbours this takes the bare number, because the unit is already part of the
  // sentence.
  maxOpen: (count: number) => `هر مشتری حداکثر ${toPersianDigits(count)} نوبت آینده داشته باشد.`,
  // The first argument must already begin with "until", as the result of cancelDeadlineLabel does,
  // and the second is one of the three verb phrases below. With 'تا ۲۴ ساعت قبل' and 'لغو کند' it
  // reads 'مشتری تا ۲۴ ساعت قبل خودش نوبتش را لغو کند.'
  selfService: (until: string, verb: string) => `مشتری ${until} خودش نوبتش را ${verb}.`,
  cancelOrReschedule: 'لغو یا جابه‌جا کند',
  cancel: 'لغو کند',
  reschedule: 'جابه‌جا کند',
}

export const POLICY_NOTE_COPY = {
  title: 'توضیح شما',
  description: 'مشتری این متن را کنار قوانین مجموعه می‌بیند.',
  loadFailed: 'توضیح شما دریافت نشد.',
  saveFailed: 'توضیح شما ذخیره نشد. دوباره امتحان کنید.',
  belongsInRules: 'لغو، بیعانه و نیامدن را در خود قوانین تنظیم کنید.',
  // Both numbers are converted in one go after the text is joined: 12 and 300 give '۱۲ از ۳۰۰'.
  counter: (length: number, limit: number) => toPersianDigits(`${length} از ${limit}`),
}

export const WAITLIST_COPY = {
  title: 'فهرست انتظار',
  description: 'اگر نوبتی از این روزها لغو یا جابه‌جا شود، این مشتری‌ها پیامک می‌گیرند.',
  loadFailed: 'فهرست انتظار باز نشد.',
  unnamed: 'مشتری',
  emptyTitle: 'هنوز کسی در فهرست انتظار نیست',
  emptyDescription: 'مشتری در روز پر اسمش را می‌نویسد و با لغو نوبتی، پیامک می‌گیرد.',
  seePublicPage: 'دیدن صفحهٔ اختصاصی',
  messages: 'پیامک‌ها',
  joined: 'ثبت در فهرست انتظار',
  joinedWhen: 'همان لحظه که مشتری اسمش را می‌نویسد',
}

/**
 * Cancelled and expired share the neutral tone, so only the label tells them apart.
 */
export const WAITLIST_STATUS_LABELS = {
  waiting: { label: 'منتظر', tone: 'warning' },
  notified: { label: 'پیامک گرفت', tone: 'info' },
  booked: { label: 'نوبت گرفت', tone: 'success' },
  cancelled: { label: 'لغو شد', tone: 'neutral' },
  expired: { label: 'تمام‌شده', tone: 'neutral' },
} satisfies Record<WaitlistStatus, { label: string; tone: StatusTone }>
