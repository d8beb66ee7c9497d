/**
 * Holds the Persian texts of the cancel sheet in two tables: one chosen by the mode, the other by
 * what becomes of the deposit. Entries that need a name or a sum are functions, because the value
 * stands inside the sentence.
 */
export type CancelSheetMode = 'cancel' | 'reject' | 'no_show'

interface ModeCopy {
  title: (name: string) => string
  description: string
  submit: string
  smsTitle: string
  smsHint: string
}

/**
 * A mode that lacks one of the texts does not compile. The tests find the confirm button by the
 * submit texts of cancel and no_show, so these change together.
 */
export const CANCEL_SHEET_COPY = {
  cancel: {
    title: (name) => `نوبت ${name} لغو شود؟`,
    description: 'نوبت از طرف مجموعه لغو می‌شود. این کار برگشت ندارد.',
    submit: 'لغو نوبت',
    smsTitle: 'پیامک لغو برای مشتری',
    smsHint: 'مشتری باخبر می‌شود که نوبتش لغو شد.',
  },
  reject: {
    title: (name) => `درخواست نوبت ${name} رد شود؟`,
    description: 'درخواست رد می‌شود و نوبتی ثبت نمی‌شود.',
    submit: 'رد درخواست',
    smsTitle: 'پیامک برای مشتری',
    smsHint: 'مشتری باخبر می‌شود که نوبتش تأیید نشد.',
  },
  no_show: {
    title: (name) => `نوبت ${name} با «مشتری نیامد» بسته شود؟`,
    description: 'این نوبت در پروفایل مشتری با «مشتری نیامد» می‌ماند.',
    submit: 'ثبت «مشتری نیامد»',
    smsTitle: 'پیامک برای مشتری',
    smsHint: 'معمولاً لازم نیست؛ اگر روشن کنید، پیامک لغو نوبت می‌رود.',
  },
} satisfies Record<CancelSheetMode, ModeCopy>

/**
 * The sums arrive as finished text with digits and currency, such as ۱۰۰٬۰۰۰ تومان, so no unit is
 * added here. The refund and surplus texts quote a button of the appointment page by its label.
 */
export const CANCEL_DEPOSIT_COPY = {
  unread: 'وضعیت بیعانهٔ این نوبت خوانده نشد. تا معلوم نشود با بیعانه چه می‌شود، ثبت نمی‌شود. دوباره امتحان کنید.',
  release: 'بیعانه هنوز واریز نشده؛ درخواست بیعانه هم برداشته می‌شود.',
  blocked: 'رسید بیعانهٔ این نوبت منتظر بررسی شماست. اول رسید را تأیید یا رد کنید.',
  review: 'بررسی رسید',
  refund: (amount: string) =>
    `بیعانهٔ ${amount} باید به مشتری برگردد. بعد از واریز، در صفحهٔ نوبت «ثبت برگرداندن» را بزنید.`,
  forfeit: (amount: string) => `طبق شرایطی که مشتری پذیرفته، بیعانهٔ ${amount} برگردانده نمی‌شود و «حق لغو» ثبت می‌شود.`,
  surplus: (amount: string) =>
    `${amount} بیشتر از بیعانه رسیده و باید به مشتری برگردد. بعد از واریز، در صفحهٔ نوبت «ثبت برگرداندن» را بزنید.`,
  forgiveTitle: 'پس دادن بیعانه',
  forgiveHint: 'بیعانه به مشتری برگردانده می‌شود و حق لغو ثبت نمی‌شود.',
}
