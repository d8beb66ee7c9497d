/*
 * Holds the Persian wording of the team screens, grouped by the screen that uses it. Most entries
 * are plain strings; those that include a person's name are functions, so the name can stand where
 * the sentence needs it.
 */
import type { WorkspaceRole } from '@/core/workspace/workspace'

/**
 * satisfies makes a role without an entry a type error. Staff is null on purpose of display: their
 * rows and headers carry no role label.
 */
export const MEMBER_ROLE_LABELS = {
  owner: 'مالک',
  admin: 'مدیر',
  staff: null,
} satisfies Record<WorkspaceRole, string | null>

export const TEAM_COPY = {
  noWorkspace: 'اول یک مجموعه انتخاب کنید.',
  loadFailedTitle: 'فهرست همکاران باز نشد.',
  loadFailed: 'فهرست همکاران دریافت نشد.',
  add: 'افزودن همکار',
  addFirst: 'افزودن اولین همکار',
  emptyTitle: 'هنوز همکاری ثبت نشده',
  emptyDescription: 'همکاران این مجموعه را اضافه کنید تا با هم کار کنید.',
  youTheOwner: 'شما (مالک)',
  noPhone: '—',
}

/**
 * phoneMissing covers an empty field only; the message for a malformed number comes from
 * phoneSchema.
 */
export const ADD_MEMBER_COPY = {
  notAllowedTitle: 'افزودن همکار از اینجا ممکن نیست.',
  notAllowedBody: 'فقط مالک مجموعه همکار تازه اضافه می‌کند.',
  phoneLabel: 'شمارهٔ موبایل همکار',
  phonePlaceholder: '۰۹',
  phoneHelp: 'همکار با این شماره وارد پنل می‌شود.',
  phoneMissing: 'شمارهٔ موبایل را وارد کنید.',
  cancel: 'انصراف',
  failed: 'همکار اضافه نشد. دوباره امتحان کنید.',
}

export const MEMBER_COPY = {
  loadFailedTitle: 'اطلاعات همکار باز نشد.',
  notFound: 'این همکار در مجموعه پیدا نشد. از فهرست همکاران دوباره انتخابش کنید.',
  notAllowed: 'ساعات کاری و مرخصی هر همکار را خودش یا مالک مجموعه می‌بیند.',
  ownName: (name: string) => `${name} (شما)`,
  remove: 'حذف همکار',
  // Handed over as a function to NamedSentence, which receives the name separately.
  removeTitle: (name: string) => `${name} از مجموعه حذف شود؟`,
  removeDescription:
    'او دیگر به پنل دسترسی ندارد. نوبت‌های آیندهٔ او سر جایشان می‌مانند و باید در تقویم جابه‌جایشان کنید. این کار برگشت ندارد.',
  removeFailed: 'همکار حذف نشد. دوباره امتحان کنید.',
}

/**
 * The off, returningOnly and everyone texts label the row, and returningOnly is also the second
 * switch's title. The four help texts go in pairs, one pair for each switch, picked by its current
 * position.
 */
export const STAFF_ONLINE_COPY = {
  title: 'نوبت آنلاین',
  aboutSelf: 'مشتری شما را در صفحهٔ اختصاصی ببیند یا نه.',
  aboutColleague: 'مشتری این همکار را در صفحهٔ اختصاصی ببیند یا نه.',
  off: 'خاموش',
  returningOnly: 'فقط مشتری‌های قبلی',
  everyone: 'همهٔ مشتری‌ها',
  bookableHelp: 'مشتری این همکار را در صفحهٔ اختصاصی می‌بیند و با او نوبت می‌گیرد.',
  hiddenHelp: 'این همکار در نوبت آنلاین دیده نمی‌شود؛ نوبت دستی مثل قبل است.',
  returningHelp: 'فقط مشتری‌های قدیمی با این همکار آنلاین نوبت می‌گیرند.',
  everyoneHelp: 'همهٔ مشتری‌ها می‌توانند آنلاین با این همکار نوبت بگیرند.',
  saved: 'تنظیم نوبت آنلاین ذخیره شد',
  failed: 'تغییر نوبت آنلاین ذخیره نشد. دوباره امتحان کنید.',
}
