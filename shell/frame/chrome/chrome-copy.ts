/**
 * Holds the Persian texts of the frame around the pages, grouped by the part that shows them, with
 * small functions where a value goes inside the sentence.
 */
export const NAVIGATION_COPY = {
  landmark: 'نویگیشن اصلی',
  toggleSidebar: 'باز و بسته کردن منوی کناری',
  back: 'بازگشت',
  untitledPage: 'صفحه',
  askAssistant: 'از راهنما بپرس',
  askShortcut: '⌘K',
  waitsToBeSettled: 'نوبت بسته‌نشده دارید',
}

export const SWITCHER_COPY = {
  change: 'تغییر مجموعه',
  choose: 'انتخاب مجموعه',
  mine: 'مجموعه‌های من',
  create: 'ایجاد مجموعهٔ جدید',
  // The two marks isolate the name, so one in Latin letters cannot reorder the Persian around it.
  failed: (name: string, reason: string) => `«\u2068${name}\u2069» باز نشد. ${reason}`,
}

export const ACCOUNT_COPY = {
  open: 'حساب من',
  description: 'مدیریت پروفایل، تم و خروج از حساب',
  theme: 'تم رنگی',
  signOut: 'خروج',
}

export const BANNER_COPY = {
  supportSession: 'ورود پشتیبانی',
  supportSessionDetail: ' ورلا؛ با حساب مالک وارد شده‌اید',
  // Begins with its own space, as JSX drops the line break before it.
  until: (time: string) => ` · تا ساعت ${time}`,
  refreshFailed: 'اطلاعات دریافت نشد',
  retry: 'دوباره امتحان کنید',
}
