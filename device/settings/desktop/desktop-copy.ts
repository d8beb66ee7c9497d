/*
 * Holds the texts of the four desktop settings groups, one object for each, and the labels of the
 * caller sources. Most entries are plain strings; the few functions build a text around a value
 * known only at run time. They write digits in Persian where a person reads them, but leave them
 * Latin in the address that another program has to use.
 */
import { toPersianDigits } from '@/core/digits'
import type { DesktopMonitor, DesktopSettings } from '../../desktop-commands'

/**
 * Not all of these belong to the computer group's own rows: saveFailed is shown by the settings
 * hook whichever group's control was moved, so its wording must fit them all.
 */
export const COMPUTER_COPY = {
  saveFailed: 'تنظیم ذخیره نشد. دوباره امتحان کنید.',
  title: 'این کامپیوتر',
  description: 'این تنظیم‌ها فقط روی همین کامپیوتر است.',
  autostart: 'باز شدن با روشن شدن کامپیوتر',
  autostartOn: 'ورلا با روشن شدن کامپیوتر، کنار ساعت باز می‌شود.',
  autostartOff: 'ورلا فقط وقتی خودتان بازش کنید اجرا می‌شود.',
  autostartFailed: 'اجرای خودکار تغییر نکرد. دوباره امتحان کنید.',
  sound: 'صدای نوبت تازه',
  soundOn: 'با رسیدن نوبت آنلاین تازه، کامپیوتر زنگ کوتاهی می‌زند.',
  soundOff: 'نوبت تازه فقط اعلان بی‌صدا دارد.',
  version: 'نسخهٔ اپ',
  versionHelp: 'نسخه‌های تازه خودشان نصب می‌شوند، وقتی ورلا را استفاده نمی‌کنید.',
  check: 'بررسی نسخهٔ تازه',
  upToDate: 'آخرین نسخه نصب است',
  // With || an empty version falls back to the word for "new" just as null and undefined do, so
  // the sentence never has a gap.
  installing: (version?: string | null) => `نسخهٔ ${toPersianDigits(version || 'تازه')} در حال نصب است`,
  checkFailed: 'به‌روزرسانی بررسی نشد. اینترنت را بررسی کنید و دوباره امتحان کنید.',
}

export const CALLER_ID_COPY = {
  title: 'نمایش تماس‌گیرنده',
  description: 'هنگام تماس، نام مشتری و نوبت بعدی‌اش روی صفحه می‌آید.',
  source: 'شماره از کجا می‌آید',
  port: 'درگاه دستگاه',
  choosePort: 'انتخاب درگاه',
  searchAgain: 'جست‌وجوی دوباره',
  noPorts: 'دستگاهی پیدا نشد. کابل USB را وصل کنید و «جست‌وجوی دوباره» را بزنید.',
  portHelp: 'درگاهی را انتخاب کنید که با وصل کردن دستگاه اضافه شد.',
  speed: 'سرعت درگاه',
  speedHelp: 'معمولاً ۹۶۰۰. اگر شماره‌ها نمی‌آیند، عدد دفترچهٔ دستگاه را انتخاب کنید.',
  guide: 'راهنمای نصب',
  guideHelp: 'برای وصل کردن نرم‌افزار تلفن یا سانترال',
  addressIntro: 'این نشانی را در «تماس ورودی» سانترال بگذارید؛ به‌جای [شماره]، متغیر تماس‌گیرنده:',
  // The port keeps its Latin digits because the text is pasted into other software: 8080 gives
  // ':8080/call'. The host is the loopback address, which reaches only this same computer. The
  // bracketed word is for the user to replace with the phone system's own variable.
  address: (port: number) => `http://127.0.0.1:${port}/call?number=[شماره]`,
  linkIntro: 'نرم‌افزارهایی مثل MicroSIP می‌توانند به‌جایش این لینک را باز کنند:',
  link: 'vorla-kesh://call?number=[شماره]',
  bringToFront: 'آوردن ورلا روی صفحه',
  bringToFrontOn: 'با هر تماس، پنجرهٔ ورلا جلوی بقیهٔ برنامه‌ها می‌آید.',
  bringToFrontOff: 'کارت تماس در ورلا باز می‌شود ولی پنجره جلو نمی‌آید.',
  test: 'تماس آزمایشی',
  testHelp: 'کارت تماس را با یک شمارهٔ نمونه نشان می‌دهد.',
  showCard: 'نمایش کارت تماس',
  testFailed: 'کارت تماس نشان داده نشد. دوباره امتحان کنید.',
}

/**
 * A source added to the settings type stops the build here until it has a label. The order of the
 * keys is the order of the tiles, since the caller group walks the entries and spreads each value
 * into a tile.
 */
export const CALLER_SOURCE_LABELS = {
  off: { label: 'خاموش' },
  serial: { label: 'دستگاه کالر آیدی', description: 'جعبهٔ کالر آیدی یا مودم که با USB به این کامپیوتر وصل است' },
  http: { label: 'تلفن اینترنتی یا سانترال', description: 'نرم‌افزار تلفن یا سانترال، شماره را به ورلا می‌فرستد' },
} satisfies Record<DesktopSettings['callerId']['source'], { label: string; description?: string }>

/**
 * The two paper labels belong to the tile values '80' and '58' in the printer group. The sample
 * address is written out again inside addressHelp, so the two have to change together.
 */
export const PRINTER_COPY = {
  title: 'چاپ رسید',
  description: 'رسید پرداخت را روی چاپگر حرارتی ۵۸ یا ۸۰ میلی‌متری چاپ کنید.',
  printer: 'چاپگر رسید',
  choosePrinter: 'انتخاب چاپگر',
  network: 'چاپگر شبکه (IP)',
  noPrinters: 'چاپگری نصب نیست. نصبش کنید یا «چاپگر شبکه» را انتخاب کنید.',
  address: 'نشانی چاپگر',
  sampleAddress: '192.168.1.50',
  addressHelp: 'نشانی IP چاپگر، مثلاً 192.168.1.50. درگاه پیش‌فرض ۹۱۰۰ است.',
  paper: 'عرض کاغذ',
  widePaper: 'کاغذ ۸۰ میلی‌متری',
  narrowPaper: 'کاغذ ۵۸ میلی‌متری',
  test: 'چاپ آزمایشی',
  testHelp: 'یک رسید کوتاه چاپ می‌شود تا ببینید متن فارسی درست درمی‌آید.',
  printTest: 'چاپ رسید آزمایشی',
  sent: 'رسید آزمایشی فرستاده شد',
  failed: 'چاپ نشد. روشن بودن و وصل بودن چاپگر را بررسی کنید.',
}

/**
 * The title is used twice, for the group and for the row with the open and close buttons. In
 * monitorName, U+2068 lets the name take its own direction, U+2066 forces the size to run left to
 * right, and each needs its closing U+2069. A primary 1920×1080 monitor reads as its name,
 * ۱۹۲۰×۱۰۸۰ and the word for "main".
 */
export const SECOND_DISPLAY_COPY = {
  title: 'صفحهٔ دوم',
  description: 'نوبت‌های امروز روی مانیتوری رو به مشتری‌ها، با نام کوچک.',
  monitor: 'مانیتور',
  monitorLabel: 'مانیتور صفحهٔ دوم',
  automatic: 'خودکار',
  // The isolates keep a Latin name and the size from changing places in the right-to-left line.
  monitorName: ({ name, width, height, primary }: DesktopMonitor) =>
    `\u2068${name}\u2069 · \u2066${toPersianDigits(`${width}×${height}`)}\u2069${primary ? ' · اصلی' : ''}`,
  oneMonitor: 'یک مانیتور وصل است؛ صفحهٔ دوم روی همین باز می‌شود (بستن: Esc).',
  openOnStart: 'باز شدن همراه ورلا',
  openOnStartOn: 'هر بار که ورلا باز می‌شود، صفحهٔ دوم هم باز می‌شود.',
  openOnStartOff: 'صفحهٔ دوم را خودتان از اینجا یا منوی کنار ساعت باز می‌کنید.',
  open: 'باز کردن صفحهٔ دوم',
  openFailed: 'صفحهٔ دوم باز نشد. دوباره امتحان کنید.',
  close: 'بستن صفحهٔ دوم',
  closeFailed: 'صفحهٔ دوم بسته نشد. دوباره امتحان کنید.',
}
