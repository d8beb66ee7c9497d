// The questions that each page offers while the server proposes none of its own.
import { CUSTOMERS_CHIPS } from './customers-chips'

/** A request to change something: offered only to those who may, and put into the composer rather than sent. */
export interface ChangeSuggestion {
  /**
   * The wording shown to the user and placed in the composer. It is phrased as an order, such as
   * closing on Fridays, where the plain entries ask a question; being put into the composer, it
   * can still be edited before it is sent.
   */
  text: string
  /**
   * The right that the user must hold to be offered this. In the table below, 'credit' marks the
   * rule for giving customers credit, while the reminder, the deposit, the working hours and the
   * new colleague need 'manage'. A further right has to be added to this union before an entry can
   * name it.
   */
  needs: 'manage' | 'credit'
  /** The automation that it would switch on. */
  hiddenWhenOn?: string
}

/**
 * What one page puts into the composer area: a hint for the empty field and the suggestions beside
 * it. The fallback and the route table share this shape, so a page without an entry can be served
 * in the same way as one that has its own.
 */
export interface PageChips {
  placeholder: string
  /**
   * A plain string is a question that anyone may ask; an object carries conditions, so readers
   * must tell the two apart before using `text`. The list can shrink when conditions are not met:
   * '/settings/automations' has four entries, and three remain without its change request, while
   * '/settings/customer-credits' goes from three to two. Keep enough plain questions in each entry
   * for those who may change nothing.
   */
  suggestions: (string | ChangeSuggestion)[]
}

/**
 * The fallback wording, tied to no particular page. Its suggestions are all plain strings, so it
 * needs no check of rights and is never left empty by one.
 */
export const VORLI_DEFAULT_PAGE_CHIPS: PageChips = {
  placeholder: 'از راهنما بپرسید…',
  suggestions: ['نوبت‌های امروز چیست؟', 'فردا کدام ساعت‌ها خالی است؟', 'برای راه‌اندازی مجموعه چه کارهایی مانده است؟'],
}

/**
 * Shared by the '/tools' and '/settings' entries, which point to this same array: an edit here
 * shows on both, and changing the array in place at run time would alter both too. The questions
 * stay general because a route also covers the pages below it, so '/settings' can stand for a
 * settings page that has no entry of its own.
 */
export const VORLI_GENERAL_SUGGESTIONS = [
  'برای راه‌اندازی مجموعه چه کارهایی مانده است؟',
  'ساعت کاری مجموعه چیست؟',
  'کدام پیامک‌های خودکار روشن‌اند؟',
]

/** By route; a route also stands for the pages below it. */
export const VORLI_PAGE_CHIPS: Record<string, PageChips> = {
  '/calendar': {
    placeholder: 'از تقویم بپرسید…',
    suggestions: ['فردا کدام ساعت‌ها خالی است؟', 'نوبت‌های لغوشدهٔ این هفته کدام‌اند؟', 'پرکارترین روز این هفته کدام است؟'],
  },
  '/orders': {
    placeholder: 'از نوبت‌ها بپرسید…',
    suggestions: ['نوبت‌های امروز چیست؟', 'کدام نوبت‌ها هنوز تأیید نشده‌اند؟', 'فروش این هفته چقدر بود؟'],
  },
  '/customers': CUSTOMERS_CHIPS,
  '/settings/services': {
    placeholder: 'از خدمات بپرسید…',
    suggestions: ['کدام خدمت‌ها قیمت ندارند؟', 'کدام خدمت به هیچ همکاری وصل نیست؟', 'پرفروش‌ترین خدمت‌ها کدام‌اند؟'],
  },
  '/settings/automations': {
    placeholder: 'از پیامک‌های خودکار بپرسید…',
    suggestions: [
      { text: 'یادآوری شب قبل را برای مشتری‌ها روشن کن', needs: 'manage', hiddenWhenOn: 'appointment_reminder_night' },
      'چرا پیامک فلان مشتری نرفت؟',
      'هزینهٔ پیامک این ماه چقدر شد؟',
      'کدام پیامک‌های خودکار روشن‌اند؟',
    ],
  },
  '/settings/customer-credits': {
    placeholder: 'از اعتبار مشتری بپرسید…',
    suggestions: [
      { text: 'دستور اعتباردهی بازگرداندن مشتری را تنظیم کن', needs: 'credit' },
      'اعتبارهای این ماه چقدر مصرف شد؟',
      'کدام اعتباردهی برای مجموعهٔ من مناسب است؟',
    ],
  },
  '/news': {
    placeholder: 'از تازه‌های ورلا بپرسید…',
    suggestions: [
      'نسخهٔ جدید چه چیزهایی داشت؟',
      'این تغییرها برای مجموعهٔ من چه فرقی می‌کند؟',
      'کدام ابزار ورلا را هنوز امتحان نکرده‌ام؟',
    ],
  },
  '/tools/surveys': {
    placeholder: 'از نظر مشتری‌ها بپرسید…',
    suggestions: [
      'میانگین امتیاز مشتری‌ها این ماه چقدر است؟',
      'کدام نظرها هنوز پاسخ ندارند؟',
      'به نظر کم مشتری چطور جواب بدهم؟',
    ],
  },
  '/settings/wallet': {
    placeholder: 'از کیف پول پیامک بپرسید…',
    suggestions: ['موجودی پیامک تا کی کافی است؟', 'هزینهٔ پیامک این ماه چقدر شد؟', 'چرا پیامک فلان مشتری نرفت؟'],
  },
  '/settings/deposit': {
    placeholder: 'از بیعانه بپرسید…',
    suggestions: [
      { text: 'بیعانه را برای خدمت‌های گران روشن کن', needs: 'manage' },
      'بیعانه چطور جلوی نیامدن مشتری را می‌گیرد؟',
      'این ماه چند بیعانه گرفتم؟',
      'مبلغ بیعانه را چقدر بگذارم؟',
    ],
  },
  '/settings/booking-rules': {
    placeholder: 'از قوانین نوبت‌دهی بپرسید…',
    suggestions: [
      'قوانین نوبت‌دهی من الان چیست؟',
      'مشتری تا چند ساعت قبل می‌تواند نوبت را لغو کند؟',
      'کدام قانون جلوی نوبت‌های لحظهٔ آخر را می‌گیرد؟',
    ],
  },
  '/settings/booking-rules/waitlist': {
    placeholder: 'از فهرست انتظار بپرسید…',
    suggestions: [
      'الان چند نفر در فهرست انتظارند؟',
      'فهرست انتظار چطور کار می‌کند؟',
      'وقتی نوبتی لغو شود به چه کسی خبر می‌رسد؟',
    ],
  },
  '/settings/working-hours': {
    placeholder: 'از ساعات کاری بپرسید…',
    suggestions: [
      { text: 'جمعه‌ها را تعطیل کن', needs: 'manage' },
      'ساعات کاری مجموعه چیست؟',
      'کدام روزهای هفته بیشتر نوبت دارم؟',
      'فردا کدام ساعت‌ها خالی است؟',
    ],
  },
  '/settings/workspace-online': {
    placeholder: 'از صفحهٔ اختصاصی بپرسید…',
    suggestions: [
      'صفحهٔ اختصاصی من چه چیزی کم دارد؟',
      'یک متن استوری با لینک صفحه‌ام بنویس',
      'لینک صفحه‌ام را کجا بگذارم؟',
    ],
  },
  '/settings/workspace-online/about': {
    placeholder: 'از متن «درباره» بپرسید…',
    suggestions: [
      'یک متن کوتاه «درباره» برای صفحه‌ام بنویس',
      'متن «درباره» چه چیزهایی داشته باشد؟',
      'صفحهٔ اختصاصی من چه چیزی کم دارد؟',
    ],
  },
  '/settings/workspace-online/gallery': {
    placeholder: 'از عکس‌های صفحه بپرسید…',
    suggestions: ['چه عکس‌هایی برای گالری بهتر است؟', 'چند عکس در گالری بگذارم؟', 'صفحهٔ اختصاصی من چه چیزی کم دارد؟'],
  },
  '/settings/workspace-online/hero': {
    placeholder: 'از عکس اصلی بپرسید…',
    suggestions: [
      'چه عکسی برای عکس اصلی صفحه بهتر است؟',
      'چه عکس‌هایی برای گالری بهتر است؟',
      'صفحهٔ اختصاصی من چه چیزی کم دارد؟',
    ],
  },
  '/settings/workspace-online/address': {
    placeholder: 'از آدرس مجموعه بپرسید…',
    suggestions: [
      'آدرس صفحه‌ام درست ثبت شده است؟',
      'مشتری آدرس را کجای صفحه می‌بیند؟',
      'صفحهٔ اختصاصی من چه چیزی کم دارد؟',
    ],
  },
  '/settings/workspace-online/theme': {
    placeholder: 'از ظاهر صفحه بپرسید…',
    suggestions: [
      'کدام ظاهر به کسب‌وکار من می‌آید؟',
      'ظاهر صفحه روی گوشی مشتری چطور دیده می‌شود؟',
      'صفحهٔ اختصاصی من چه چیزی کم دارد؟',
    ],
  },
  '/settings/workspace-online/slug': {
    placeholder: 'از نشانی صفحه بپرسید…',
    suggestions: [
      'اگر نشانی صفحه را عوض کنم لینک قبلی چه می‌شود؟',
      'لینک صفحه‌ام را کجا بگذارم؟',
      'یک متن استوری با لینک صفحه‌ام بنویس',
    ],
  },
  '/settings/workspace-users': {
    placeholder: 'از همکارها بپرسید…',
    suggestions: [
      'هر همکار این ماه چند نوبت داشت؟',
      { text: 'یک همکار تازه اضافه کن', needs: 'manage' },
      'همکارها به چه بخش‌هایی دسترسی دارند؟',
      'کدام خدمت به هیچ همکاری وصل نیست؟',
    ],
  },
  '/settings/workspace-users/member': {
    placeholder: 'از ساعات همکار بپرسید…',
    suggestions: ['ساعات کاری همکارها چیست؟', 'مرخصی همکار چطور ثبت می‌شود؟', 'هر همکار این ماه چند نوبت داشت؟'],
  },
  '/settings/notifications': {
    placeholder: 'از اعلان‌ها بپرسید…',
    suggestions: [
      'کدام اعلان‌ها برای من روشن است؟',
      'اعلان نوبت تازه را چطور روی گوشی بگیرم؟',
      'اعلان در بله چطور کار می‌کند؟',
    ],
  },
  '/settings/subscription': {
    placeholder: 'از اشتراک بپرسید…',
    suggestions: [
      'اشتراک من تا کی اعتبار دارد؟',
      'با اشتراک حرفه‌ای چه چیزهایی اضافه می‌شود؟',
      'درخواست‌های راهنما این ماه چند تا مانده؟',
    ],
  },
  '/settings/payments': {
    placeholder: 'از پرداخت‌ها بپرسید…',
    suggestions: ['آخرین پرداخت من کی بود؟', 'فاکتور اشتراک را کجا ببینم؟', 'موجودی پیامک چقدر است؟'],
  },
  '/settings/vorli': {
    placeholder: 'از راهنما بپرسید…',
    suggestions: [
      'راهنما چه کارهایی برایم انجام می‌دهد؟',
      'درخواست‌های راهنما این ماه چند تا مانده؟',
      'راهنما بدون اجازهٔ من چیزی را عوض می‌کند؟',
    ],
  },
  '/settings/app': {
    placeholder: 'از تنظیمات اپ بپرسید…',
    suggestions: ['ویجت ورلا را چطور روی صفحهٔ گوشی بگذارم؟', 'چرا اعلان‌ها دیر می‌رسد؟', 'متن ورلا را چطور کوچک‌تر کنم؟'],
  },
  '/settings/sessions': {
    placeholder: 'از دستگاه‌ها بپرسید…',
    suggestions: ['کدام دستگاه‌ها وارد حسابم شده‌اند؟', 'اگر گوشی‌ام گم شد چه کنم؟', 'چطور از دستگاه دیگری خارج شوم؟'],
  },
  '/settings/booking-approval': {
    placeholder: 'از تأیید نوبت بپرسید…',
    suggestions: [
      'نوبت‌های آنلاین خودکار تأیید می‌شوند یا با من؟',
      'کدام نوبت‌ها منتظر تأیید من هستند؟',
      'تأیید خودکار برای مجموعهٔ من بهتر است؟',
    ],
  },
  '/settings/payment-methods': {
    placeholder: 'از روش‌های پرداخت بپرسید…',
    suggestions: [
      'کدام روش‌های پرداخت روشن است؟',
      'کارت به کارت برای بیعانه چطور کار می‌کند؟',
      'مشتری پرداخت را چطور ثبت می‌کند؟',
    ],
  },
  '/home': {
    placeholder: 'از راهنما بپرسید…',
    suggestions: ['امروز چند نوبت دارم؟', 'فردا کدام ساعت‌ها خالی است؟', 'فروش این هفته چقدر بود؟'],
  },
  '/settle': {
    placeholder: 'از نوبت‌های بسته‌نشده بپرسید…',
    suggestions: [
      'کدام نوبت‌های گذشته هنوز بسته نشده‌اند؟',
      'فروش این هفته چقدر بود؟',
      'کدام مشتری‌ها هنوز پرداخت نکرده‌اند؟',
    ],
  },
  '/reports': {
    placeholder: 'از گزارش‌ها بپرسید…',
    suggestions: [
      'فروش این ماه با ماه قبل چه فرقی دارد؟',
      'پرفروش‌ترین خدمت‌ها کدام‌اند؟',
      'پرکارترین روز این هفته کدام است؟',
    ],
  },
  '/tools': { placeholder: 'از ابزارهای مجموعه بپرسید…', suggestions: VORLI_GENERAL_SUGGESTIONS },
  '/settings': { placeholder: 'از این بخش بپرسید…', suggestions: VORLI_GENERAL_SUGGESTIONS },
  '/shop': {
    placeholder: 'از راهنما بپرسید…',
    suggestions: ['اشتراک من تا کی اعتبار دارد؟', 'موجودی پیامک چقدر است؟', 'درخواست‌های راهنما این ماه چند تا مانده؟'],
  },
}
