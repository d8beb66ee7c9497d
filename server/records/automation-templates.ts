/*
 * Holds the automatic messages as one table, from which the key type, the listed templates and the
 * lookup by key are all derived. An entry's `says` turns the facts of one occasion, joined with
 * the credit settings, into the Persian text. The rules that give credit share a preset, and four
 * of them also share one sentence builder, so a change of wording there reaches several messages.
 * `configOf` lays a workspace's own settings over an entry's `defaultConfig`.
 */
import { toPersianDigits } from '@/core/digits'
import { type AutomationGroup, WAITLIST_JOINED_TEMPLATE } from '@/features/automations/automation'
import type { RecipeConfig } from '@/features/automations/credit-recipes'
import { formatToman } from '@/kit/format/numbers'
import { seedId } from '../platform/ids'

/** What a message tells beside its settings. Each template reads the facts of its own occasion. */
export interface Facts {
  /** The day and time of the visit, in words. */
  when?: string
  /**
   * The hour alone, for sentences that already say "today" or "tomorrow". In the daily summaries
   * it is the hour of the first visit.
   */
  time?: string
  /** Of the credit that was given. */
  amount?: number
  /**
   * A credit already put into words, for the two messages that quote it whole instead of composing
   * it from `amount`.
   */
  benefit?: string
  /**
   * How many visits a daily summary covers.
   */
  count?: number
  /** A line of the business's own. */
  remark?: string
}

export interface TemplateSpec {
  title: string
  /**
   * Tells in words what sets the message off; unlike `Facts.when`, it is not the time of a visit.
   */
  when: string
  group: AutomationGroup
  /**
   * Facts and settings arrive as one flat object, so `amount` is a single slot that both sides can
   * fill. Whoever joins them decides by the order which one is told.
   */
  says: (facts: Facts & RecipeConfig) => string
  /**
   * Fills in only the keys that a workspace's config lacks. For `credit_birthday`, a config of
   * just `amount: 80_000` still gets 30 days and the 500_000 minimum from here.
   */
  defaultConfig?: RecipeConfig
  /** Sent without having been added, and never removed. It enters the list with the feature that it is named after. */
  builtIn?: 'visits' | 'deposits'
  /** Whatever gives money away or goes to many customers at once is added switched off. */
  startsOff?: boolean
  /** One message for each visit, so that its monthly cost can be told. */
  isPerVisit?: boolean
}

/**
 * A number that was left out reads as zero. The default stands in for undefined only, not for
 * null.
 */
const digits = (value = 0) => toPersianDigits(value)

/**
 * The common ending of the fixed-amount credit messages; each caller puts its own opening before
 * it. A minimum order of zero counts like a missing one, and the sentence then closes with a full
 * stop. The birthday defaults tell 100_000 toman, 30 days and orders from 500_000.
 */
const gift = ({ amount, minOrderAmount, expiresInDays }: Facts & RecipeConfig) =>
  `${formatToman(amount)} اعتبار هدیه گرفتید. مهلت استفاده: ${digits(expiresInDays)} روز` +
  (minOrderAmount ? `، برای سفارش از ${formatToman(minOrderAmount)}.` : '.')

/**
 * `as const` keeps `group` the literal "credit"; widened to string, it would fail the `satisfies`
 * check below. The two messages that only report on a credit do without this preset, so they do
 * not start switched off.
 */
const creditRule = { group: 'credit', startsOff: true } as const

/**
 * `satisfies` checks each entry yet keeps the exact keys, which a `Record<string, …>` annotation
 * would widen to string. The order of entries is the order of the list. A key is also what
 * automations and their runs store, so renaming one cuts them off from their template.
 */
const SPECS = {
  appointment_confirmed_sms: {
    title: 'تأیید نوبت',
    when: 'وقتی نوبتی ثبت یا تأیید می‌شود',
    group: 'appointment',
    builtIn: 'visits',
    // `when` is pasted in as it stands and has to be given: a template literal prints a missing
    // value as "undefined".
    says: ({ when }) => `نوبت شما برای ${when} قطعی شد.`,
  },
  appointment_rescheduled_sms: {
    title: 'تغییر زمان نوبت',
    when: 'وقتی نوبت جابه‌جا می‌شود',
    group: 'appointment',
    builtIn: 'visits',
    // The new time, not the one that was given up.
    says: ({ when }) => `نوبت شما به ${when} منتقل شد.`,
  },
  appointment_cancelled_sms: {
    title: 'لغو نوبت',
    when: 'وقتی نوبت لغو می‌شود',
    group: 'appointment',
    builtIn: 'visits',
    says: ({ when }) => `نوبت ${when} شما لغو شد.`,
  },
  appointment_reminder_night: {
    title: 'یادآوری نوبت',
    when: 'شب قبل از نوبت، ساعت ۲۰',
    group: 'appointment',
    isPerVisit: true,
    // The word "tomorrow" is fixed in the text, so it is true only if sent on the day before the
    // visit.
    says: ({ time }) => `فردا ساعت ${time} منتظرتان هستیم.`,
  },
  appointment_reminder_soon: {
    title: 'یادآوری همان روز',
    when: 'دو ساعت پیش از نوبت',
    group: 'appointment',
    isPerVisit: true,
    startsOff: true,
    says: ({ time }) => `نوبت شما امروز ساعت ${time} است.`,
  },
  deposit_requested_sms: {
    title: 'درخواست بیعانه',
    when: 'وقتی برای نوبتی بیعانه لازم است',
    group: 'appointment',
    builtIn: 'deposits',
    says: ({ when }) => `برای قطعی شدن نوبت ${when}، بیعانه را واریز کنید و رسیدش را بفرستید.`,
  },
  deposit_proof_rejected_sms: {
    title: 'رد رسید بیعانه',
    when: 'وقتی رسید بیعانه را رد می‌کنید',
    group: 'appointment',
    builtIn: 'deposits',
    says: ({ when }) => `رسید بیعانهٔ نوبت ${when} تأیید نشد. می‌توانید رسید دیگری بفرستید.`,
  },
  [WAITLIST_JOINED_TEMPLATE]: {
    title: 'ثبت در فهرست انتظار',
    when: 'وقتی مشتری در فهرست انتظار می‌ماند',
    group: 'appointment',
    says: () => 'در فهرست انتظار هستید. اگر وقتی خالی شد خبرتان می‌کنیم.',
  },
  owner_tomorrow_sms: {
    title: 'خلاصهٔ فردا',
    when: 'ساعت ۲۱، اگر فردا نوبت دارید',
    group: 'owner',
    says: ({ count, time }) => `فردا ${digits(count)} نوبت دارید؛ اولی ساعت ${time} است.`,
  },
  owner_new_online_booking_sms: {
    title: 'نوبت آنلاین تازه',
    when: 'وقتی مشتری از صفحهٔ شما نوبت می‌گیرد',
    group: 'owner',
    says: ({ when }) => `برای ${when} نوبت تازه‌ای ثبت شد.`,
  },
  owner_booking_pending_sms: {
    title: 'نوبت در انتظار تأیید',
    when: 'وقتی درخواستی منتظر پاسخ شماست',
    group: 'owner',
    says: ({ when }) => `درخواست نوبت ${when} منتظر تأیید شماست.`,
  },
  staff_agenda: {
    title: 'برنامهٔ روز',
    when: 'هر صبح، برای هر همکار',
    group: 'owner',
    says: ({ count, time }) => `امروز ${digits(count)} نوبت دارید؛ اولی ساعت ${time} است.`,
  },
  visit_thanks_sms: {
    title: 'تشکر پس از مراجعه',
    when: 'وقتی نوبت بسته می‌شود',
    group: 'care',
    isPerVisit: true,
    says: () => 'ممنونیم که ما را انتخاب کردید.',
  },
  customer_invitation_sms: {
    title: 'دعوت دوباره',
    when: 'وقتی مشتری ۴۵ روز نیامده',
    group: 'care',
    startsOff: true,
    says: () => 'مدتی است شما را ندیده‌ایم. برای نوبت بعدی منتظرتان هستیم.',
  },
  credit_cashback: {
    ...creditRule,
    title: 'کش‌بک',
    when: 'درصدی از مبلغ هر نوبتِ بسته‌شده',
    isPerVisit: true,
    defaultConfig: { percent: 5, cap: 100_000, expiresInDays: 60, minOrderAmount: 0 },
    // An amount equal to the cap is told as "up to the cap". With the default cap, 100_000 reads
    // that way, while 50_000 gets a plain comma. Unlike `gift`, this text does not mention a
    // minimum order.
    says: ({ percent, cap, amount, expiresInDays }) =>
      `با کش‌بک ${digits(percent)}٪${amount === cap ? ' تا سقف' : '،'} ${formatToman(amount)} به اعتبارتان اضافه شد. ` +
      `مهلت استفاده: ${digits(expiresInDays)} روز.`,
  },
  credit_first_visit: {
    ...creditRule,
    title: 'هدیهٔ اولین مراجعه',
    when: 'بعد از اولین نوبت مشتری',
    defaultConfig: { amount: 50_000, expiresInDays: 30, minOrderAmount: 200_000 },
    says: (facts) => `خوش آمدید! برای نوبت بعدی ${gift(facts)}`,
  },
  credit_stamp_card: {
    ...creditRule,
    title: 'کارت مهر',
    when: 'بعد از هر چند مراجعه، یک اعتبار',
    defaultConfig: { amount: 150_000, expiresInDays: 90, n: 5 },
    // `n` is the number of visits that fills the card. The defaults tell 5 visits, 150_000 toman
    // and 90 days, and end there because no minimum is set.
    says: (facts) => `با ${digits(facts.n)} مراجعه، ${gift(facts)}`,
  },
  credit_cancel_compensation: {
    ...creditRule,
    title: 'جبران لغو نوبت',
    when: 'وقتی شما نوبتی قطعی را لغو می‌کنید',
    defaultConfig: { amount: 50_000, expiresInDays: 60 },
    says: (facts) => `برای جبران لغو نوبتتان ${gift(facts)}`,
  },
  credit_birthday: {
    ...creditRule,
    title: 'اعتبار تولد',
    when: 'صبح روز تولد مشتری',
    defaultConfig: { amount: 100_000, expiresInDays: 30, minOrderAmount: 500_000 },
    says: (facts) => `تولدتان مبارک! ${gift(facts)}`,
  },
  credit_winback: {
    ...creditRule,
    title: 'اعتبار بازگشت',
    when: 'وقتی مشتری ۶۰ روز نیامده',
    defaultConfig: { amount: 100_000, expiresInDays: 14, minOrderAmount: 500_000 },
    says: (facts) => `جایتان خالی است! ${gift(facts)}`,
  },
  credit_issued: {
    title: 'خبر اعتبار تازه',
    when: 'وقتی خودتان به مشتری اعتبار می‌دهید',
    group: 'credit',
    says: ({ benefit }) => `اعتبار تازه‌ای دارید: ${benefit}.`,
  },
  credit_expiring: {
    title: 'یادآوری پایان اعتبار',
    when: 'سه روز پیش از پایان مهلت اعتبار',
    group: 'credit',
    // The three days are written into the text and not computed, so the sending has to keep to
    // them.
    says: ({ benefit }) => `سه روز تا پایان مهلت اعتبارتان مانده است: ${benefit}.`,
  },
} satisfies Record<string, TemplateSpec>

export type TemplateKey = keyof typeof SPECS

export interface Template extends TemplateSpec {
  id: string
  key: TemplateKey
}

/** The automatic messages that the platform offers, in the order in which they are listed. */
export const TEMPLATES = Object.entries(SPECS).map(
  ([key, spec]): Template => ({ ...spec, key: key as TemplateKey, id: seedId(`automation-template/${key}`) }),
)

/**
 * The cast drops the undefined of `find`, which holds as long as the key is in `SPECS`. A stored
 * key whose entry was deleted would still come back undefined, and `configOf` would throw on it.
 */
export const templateOf = (key: TemplateKey) => TEMPLATES.find((template) => template.key === key) as Template
