// The assistant's own fixed words: its name, its status, its tools, and the phrases for the steps of a plan.
import { faCount } from './model/fa-count'

/**
 * The name is also written out inside other texts, such as VORLI_SETTINGS_COPY,
 * VORLI_SETUP_STARTER and the messages in vorli-client-copy.ts. They are not built from this
 * constant, so a new name has to be changed there too.
 */
export const VORLI_NAME = 'راهنما'

/**
 * `undoProgressive` and `genericProgressive` come without the leading "در حال", because
 * vorliExecutingText puts it in front of its phrase. The other running states carry it themselves
 * and are complete as they stand.
 */
export const VORLI_STATUS_COPY = {
  checking: 'در حال بررسی…',
  writing: 'در حال نوشتن پاسخ…',
  queued: 'در صف اجرا…',
  offlineWorking: 'اتصال قطع است. بعد از وصل شدن ادامه پیدا می‌کند.',
  offlineIdle: 'اتصال قطع است. بعد از وصل شدن دوباره بپرسید.',
  turnFailed: 'جواب کامل نیامد. دوباره بفرستید.',
  creditsExhausted: 'درخواست‌های این ماه تمام شد.',
  planFailed: 'بعضی کارها انجام نشد.',
  planStale: 'از وقتی این را آماده کردم، اطلاعات عوض شده. دوباره آماده کنم؟',
  undoQuestion: 'این تغییرها برگردانده شود؟',
  undoProgressive: 'برگرداندن تغییرها',
  undoDone: 'تغییرها برگردانده شد.',
  genericProgressive: 'انجام کارها',
}

/**
 * Carries neither a count nor a question mark, unlike the questions in VORLI_OP_PHRASES.
 */
export const VORLI_APPROVAL_FALLBACK = 'این کارها انجام شود'

/**
 * Keyed by the tool's name and read through vorliToolStatus, which falls back to `checking` for a
 * name without an entry. Two tools may share a text: both calendar tools say the same.
 */
export const VORLI_TOOL_STATUS: Record<string, string> = {
  list_appointments: 'در حال بررسی تقویم…',
  list_available_slots: 'در حال بررسی تقویم…',
  get_working_hours: 'در حال بررسی ساعت کاری…',
  list_services: 'در حال بررسی خدمات…',
  list_staff: 'در حال بررسی همکاران…',
  list_staff_services: 'در حال بررسی همکاران و خدمات…',
  get_workspace_summary: 'در حال بررسی وضعیت مجموعه…',
  get_workspace_profile: 'در حال بررسی اطلاعات مجموعه…',
  diagnose_workspace_setup: 'در حال بررسی راه‌اندازی مجموعه…',
  get_online_page: 'در حال بررسی صفحهٔ اختصاصی…',
  search_knowledge: 'در حال جست‌وجو در دانش مجموعه…',
  list_automations: 'در حال بررسی پیامک‌های خودکار…',
  list_notification_logs: 'در حال بررسی پیامک‌های ارسال‌شده…',
  get_agent_credit: 'در حال بررسی درخواست‌های مانده…',
  get_payment_methods: 'در حال بررسی روش‌های پرداخت…',
  get_subscription: 'در حال بررسی اشتراک…',
  propose_plan: 'در حال آماده‌کردن پیشنهاد…',
  ask_choice: 'در حال آماده‌کردن سؤال…',
  parse_working_hours: 'در حال خواندن ساعت کاری…',
  suggest_services: 'در حال پیشنهاد خدمات…',
  suggest_page_looks: 'در حال انتخاب ظاهر صفحه…',
  show_setup_check: 'در حال بررسی پایانی…',
  import_price_list: 'در حال خواندن فهرست قیمت…',
  create_support_ticket: 'در حال آماده‌کردن درخواست پشتیبانی…',
  get_my_tickets: 'در حال بررسی درخواست‌های پشتیبانی…',
}

/**
 * Has the same keys as VORLI_TOOL_STATUS. A tool added to just one of the two tables gets its own
 * words in one phase and the general fallback in the other.
 */
export const VORLI_TOOL_DONE: Record<string, string> = {
  list_appointments: 'تقویم بررسی شد',
  list_available_slots: 'تقویم بررسی شد',
  get_working_hours: 'ساعت کاری بررسی شد',
  list_services: 'خدمات بررسی شد',
  list_staff: 'همکاران بررسی شدند',
  list_staff_services: 'همکاران و خدمات بررسی شد',
  get_workspace_summary: 'وضعیت مجموعه بررسی شد',
  get_workspace_profile: 'اطلاعات مجموعه بررسی شد',
  diagnose_workspace_setup: 'راه‌اندازی مجموعه بررسی شد',
  get_online_page: 'صفحهٔ اختصاصی بررسی شد',
  search_knowledge: 'دانش مجموعه جست‌وجو شد',
  list_automations: 'پیامک‌های خودکار بررسی شد',
  list_notification_logs: 'پیامک‌های ارسال‌شده بررسی شد',
  get_agent_credit: 'درخواست‌های مانده بررسی شد',
  get_payment_methods: 'روش‌های پرداخت بررسی شد',
  get_subscription: 'اشتراک بررسی شد',
  propose_plan: 'پیشنهاد آماده شد',
  ask_choice: 'سؤال آماده شد',
  parse_working_hours: 'ساعت کاری خوانده شد',
  suggest_services: 'خدمات پیشنهاد شد',
  suggest_page_looks: 'ظاهر صفحه انتخاب شد',
  show_setup_check: 'بررسی پایانی تمام شد',
  import_price_list: 'فهرست قیمت خوانده شد',
  create_support_ticket: 'درخواست پشتیبانی آماده شد',
  get_my_tickets: 'درخواست‌های پشتیبانی بررسی شد',
}

/** Never shown, in the status or under an answer. */
export const VORLI_SILENT_TOOLS = ['report_internal_issue']

/**
 * These names also have entries in both tool tables, so a renamed tool must change in all three
 * places.
 */
export const VORLI_MONEY_TOOLS = ['get_agent_credit', 'get_payment_methods', 'get_subscription']

/**
 * The three forms of one operation: while it runs, when it asks for approval, and when it is
 * finished. The last two are whole sentences with their own closing mark, so nothing needs to be
 * added after them.
 */
export interface OpPhrase {
  /** The work as a noun phrase, to stand after "در حال". */
  progressive: string
  question: (count: number) => string
  past: (count: number) => string
}

/**
 * Builds the usual phrase, in which the count comes first and the noun and verb follow. With the
 * noun "خدمت" and the question "ثبت شود؟", a count of 3 gives faCount(3) followed by "خدمت ثبت
 * شود؟". The noun stays the same for any count, since a Persian noun takes no plural after a
 * number.
 */
const counted = (progressive: string, noun: string, question: string, past: string): OpPhrase => ({
  progressive,
  question: (count) => `${faCount(count)} ${noun} ${question}`,
  past: (count) => `${faCount(count)} ${noun} ${past}`,
})

/**
 * Each key is a subject and an action joined by a dot. Entries made with `counted` name how many
 * things change; those written out by hand either concern a single thing or need the number
 * elsewhere in the sentence.
 */
export const VORLI_OP_PHRASES: Record<string, OpPhrase> = {
  'services.create': counted('ثبت خدمات', 'خدمت', 'ثبت شود؟', 'ثبت شد.'),
  'services.update': counted('ویرایش خدمات', 'خدمت', 'ویرایش شود؟', 'ویرایش شد.'),
  'staff_services.assign': counted('تخصیص خدمات به همکاران', 'تخصیص', 'ثبت شود؟', 'ثبت شد.'),
  'staff_services.unassign': counted('برداشتن تخصیص‌ها', 'تخصیص', 'برداشته شود؟', 'برداشته شد.'),
  'working_hours.add_closure': counted('ثبت تعطیلی', 'تعطیلی', 'ثبت شود؟', 'ثبت شد.'),
  'knowledge.create_note': counted(
    'ثبت یادداشت در دانش مجموعه',
    'یادداشت',
    'به دانش مجموعه اضافه شود؟',
    'به دانش مجموعه اضافه شد.',
  ),
  'customers.create': counted('ثبت مشتری', 'مشتری', 'ثبت شود؟', 'ثبت شد.'),
  'customers.update': counted('ویرایش مشتری', 'مشتری', 'ویرایش شود؟', 'ویرایش شد.'),
  'appointments.confirm': counted('تأیید نوبت‌ها', 'نوبت', 'تأیید شود؟', 'تأیید شد.'),
  'appointments.create': counted('ثبت نوبت', 'نوبت', 'ثبت شود؟', 'ثبت شد.'),
  'appointments.reschedule': counted('جابه‌جایی نوبت‌ها', 'نوبت', 'جابه‌جا شود؟', 'جابه‌جا شد.'),
  'appointments.cancel': counted('لغو نوبت‌ها', 'نوبت', 'لغو شود؟', 'لغو شد.'),
  'automations.disable': counted('خاموش‌کردن پیامک خودکار', 'پیامک خودکار', 'خاموش شود؟', 'خاموش شد.'),
  'automations.install': counted('فعال‌کردن پیامک خودکار', 'پیامک خودکار', 'فعال شود؟', 'فعال شد.'),
  'staff.add': counted('افزودن همکار', 'همکار', 'اضافه شود؟', 'اضافه شد.'),
  'workspace.set_business_type': {
    progressive: 'ثبت نوع کسب‌وکار',
    // The count is left out on purpose in phrases like this one: the sentence names one thing as a
    // whole, and a number in front of it would make no sense.
    question: () => 'نوع کسب‌وکار ثبت شود؟',
    past: () => 'نوع کسب‌وکار ثبت شد.',
  },
  'working_hours.set_week': {
    progressive: 'ثبت ساعت کاری',
    question: () => 'ساعت کاری ثبت شود؟',
    past: () => 'ساعت کاری ثبت شد.',
  },
  'online_page.update_text': {
    progressive: 'به‌روزکردن متن صفحه',
    question: () => 'متن صفحهٔ اختصاصی به‌روز شود؟',
    past: () => 'متن صفحهٔ اختصاصی به‌روز شد.',
  },
  'online_page.set_tagline': {
    progressive: 'ثبت شعار صفحه',
    question: () => 'شعار صفحه ثبت شود؟',
    past: () => 'شعار صفحه ثبت شد.',
  },
  'theme.save_draft': {
    progressive: 'ذخیرهٔ پیش‌نویس ظاهر',
    question: () => 'پیش‌نویس ظاهر صفحه ذخیره شود؟',
    past: () => 'پیش‌نویس ظاهر صفحه ذخیره شد.',
  },
  'onboarding.mark': {
    progressive: 'به‌روزکردن مراحل راه‌اندازی',
    question: () => 'مراحل راه‌اندازی به‌روز شود؟',
    past: () => 'مراحل راه‌اندازی به‌روز شد.',
  },
  'online_page.enroll': {
    progressive: 'فعال‌کردن صفحهٔ اختصاصی',
    question: () => 'صفحهٔ اختصاصی فعال شود؟',
    past: () => 'صفحهٔ اختصاصی فعال شد.',
  },
  'appointments.set_status': {
    progressive: 'تغییر وضعیت نوبت‌ها',
    // Written out because the number stands inside the sentence, between "وضعیت" and "نوبت", while
    // `counted` can only put it at the start.
    question: (count) => `وضعیت ${faCount(count)} نوبت عوض شود؟`,
    past: (count) => `وضعیت ${faCount(count)} نوبت عوض شد.`,
  },
}

/**
 * Worded in the first person, as the user's own message and not as a label.
 */
export const VORLI_SETUP_STARTER = 'می‌خواهم مجموعه‌ام را با راهنما راه بیندازم.'
/** Asked in place of the starter while the assistant may not make changes. */
export const VORLI_SETUP_READ_ONLY_PROMPT = 'برای راه‌اندازی مجموعه چه کارهایی مانده است؟'
/**
 * Also the opening of every text from vorliSetupStepMessage, so a change to this label changes
 * those messages as well.
 */
export const VORLI_CONTINUE_SETUP_LABEL = 'ادامهٔ راه‌اندازی'

export const vorliSetupStepMessage = (stepTitle: string) => `${VORLI_CONTINUE_SETUP_LABEL}: ${stepTitle}`

/**
 * The hint about this device and this account describes how vorli-settings.ts stores the choice:
 * in the storage it is given, under a key made from the account. Keep the two in step.
 */
export const VORLI_SETTINGS_COPY = {
  title: 'تنظیمات راهنما',
  description: 'درخواست‌های این ماه، طول جواب‌ها و کارهایی که راهنما انجام داده.',
  answerLength: 'طول جواب‌ها',
  answerLengthHint: 'فقط روی همین دستگاه و برای حساب شما ذخیره می‌شود.',
  answerShort: 'کوتاه',
  answerDetailed: 'مفصل',
  reset: 'بازگشت به پیش‌فرض',
}

type ToolName = string | null | undefined

/**
 * Looks at own keys only. Without Object.hasOwn a name such as "constructor" would find a function
 * inherited by every object, and the `??` of the callers would let it through in place of their
 * fallback text. A missing or empty name gives undefined.
 */
const toolText = (texts: Record<string, string>, name: ToolName) =>
  name && Object.hasOwn(texts, name) ? texts[name] : undefined

/**
 * Gives a text for any input: "list_staff" has its own line, while null or an unknown name gives
 * the general `checking` text.
 */
export const vorliToolStatus = (name?: ToolName) => toolText(VORLI_TOOL_STATUS, name) ?? VORLI_STATUS_COPY.checking

/**
 * The same text as vorliToolStatus under a second name; a change to the lookup there applies here
 * too.
 */
export const agentToolLabel = (name?: ToolName) => vorliToolStatus(name)

/**
 * Falls back to a plain "checked" without naming a subject, so a tool that is not in the table
 * still reads as finished.
 */
export const vorliToolDone = (name?: ToolName) => toolText(VORLI_TOOL_DONE, name) ?? 'بررسی شد'

export const vorliToolsDoneSummary = (count: number) => `${faCount(count)} بخش بررسی شد`

/**
 * A call without a name is not in the list, so it counts as one to be shown.
 */
export const isSilentVorliTool = (name?: ToolName) => VORLI_SILENT_TOOLS.includes(name ?? '')

/**
 * `progressive` must come without "در حال", which is added here. The phrase "ثبت خدمات" with 2 and
 * 5 reads "در حال ثبت خدمات (۲ از ۵)…", with both numbers written by faCount.
 */
export const vorliExecutingText = (progressive: string, current: number, total: number) =>
  `در حال ${progressive} (${faCount(current)} از ${faCount(total)})…`

/**
 * With 3 of 5 both numbers are named; with 5 of 5 just the total. A `done` above the total also
 * reads as finished, and so does 0 of 0.
 */
export const vorliStepsDoneText = (done: number, total: number) =>
  done >= total ? `${faCount(total)} کار تمام شد.` : `${faCount(done)} از ${faCount(total)} کار تمام شد.`

/**
 * A blank summary is replaced by "one of the tasks", so the sentence keeps its subject. With an
 * error the text ends exactly as the error does; the full stop is added only when there is none.
 */
export const vorliStepFailedText = (summary: string, error?: string) =>
  `${summary.trim() || 'یکی از کارها'} انجام نشد${error ? `: ${error}` : '.'}`

/** The one place that every status text of a finished plan passes. */
export const vorliDoneText = (text: string) => text
