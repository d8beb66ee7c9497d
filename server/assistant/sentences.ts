/** Sentences that the scripted assistant is sure to understand: for its own suggestions, for tests and for the demo. */
export const SENTENCES = {
  // Answered from the data.
  today: 'نوبت‌های امروز چیست؟',
  freeTomorrow: 'فردا کدام ساعت‌ها خالی است؟',
  weekSales: 'فروش این هفته چقدر بود؟',
  abilities: 'راهنما چه کارهایی برایم انجام می‌دهد؟',

  // Plans.
  /** The sample salon is closed on Fridays already, and says so; open them first. */
  closeFridays: 'جمعه‌ها را تعطیل کن',
  openFridays: 'جمعه‌ها را از ۱۰ تا ۱۴ باز کن',
  closeThursdays: 'پنج‌شنبه‌ها را تعطیل کن',
  /** A day off, and the day's visits as steps that need their own approval. */
  closeTomorrow: 'فردا را تعطیل کن',
  /** Real SMS, and no undo. */
  cancelTomorrow: 'نوبت‌های فردا را لغو کن',
  /** With a guessed price. */
  addService: 'خدمت «لیفت مژه» را اضافه کن',
  /** A sample SMS, and choices once it has run. */
  reminder: 'یادآوری همان روز را روشن کن',
  /** Two groups, where none of them is on yet. */
  suggestedMessages: 'پیامک‌های پیشنهادی را روشن کن',
  /** Money steps. */
  giveCredit: 'به ترانه صادقی ۲۰۰ هزار تومان اعتبار بده',
  winBack: 'دستور اعتباردهی بازگرداندن مشتری را تنظیم کن',
  /** Runs without approval. */
  remember: 'یادت باشد که پارکینگ مشتری‌ها پشت ساختمان است',
  enrollPage: 'صفحهٔ اختصاصی را فعال کن',

  // The parts of a message.
  /** Three questions, the second with several answers. */
  questions: 'کدام اعتباردهی برای مجموعهٔ من مناسب است؟',
  choices: 'یک نوبت را لغو کن',
  location: 'موقعیت مجموعه را ثبت کن',
  logo: 'لوگو را عوض کن',
  heroPhoto: 'عکس اصلی صفحه را عوض کن',
  galleryPhoto: 'به گالری عکس اضافه کن',
  deviceSetup: 'اعلان نوبت تازه را چطور روی گوشی بگیرم؟',
  pagePreview: 'صفحه‌ام را نشان بده',
  copyBlocks: 'یک متن استوری با لینک صفحه‌ام بنویس',
  setupCheck: 'برای راه‌اندازی مجموعه چه کارهایی مانده است؟',
  supportTicket: 'یک مشکل را به پشتیبانی گزارش کن: پیامک‌ها دیر می‌رسد',
  handoff: 'می‌خواهم با پشتیبانی صحبت کنم',
  reaction: 'ممنون',
  /** Quotes the sample salon's knowledge text. */
  citation: 'حیوان خانگی می‌شود آورد؟',
  /** Gets suggestions, and at the second time the offer of a human. */
  unknown: 'هوای تهران چطور است؟',
}
