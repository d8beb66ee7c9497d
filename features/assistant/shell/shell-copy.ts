/*
 * Holds the Persian texts of the conversation shell, with functions where a value goes into the
 * sentence.
 */
import { faCount } from '../model/fa-count'

export const SHELL_COPY = {
  storedConversation: 'گفت‌وگو',
  newConversation: 'گفت‌وگوی تازه',
  sessions: 'گفت‌وگوها',
  backToConversation: 'بازگشت به گفت‌وگو',
  expand: 'باز کردن در صفحهٔ کامل',
  close: 'بستن',
  more: 'بیشتر',
  notLoaded: 'راهنما باز نشد.',
  notOpened: 'این گفت‌وگو باز نشد. از «گفت‌وگوها» دوباره بازش کنید.',
  addressPlaceholder: 'نشانی را بنویسید: خیابان، کوچه یا پاساژ…',
  editPlan: 'این پیشنهاد را تغییر بده: ',
  // An empty goal gets its own sentence, so none ends in a bare colon.
  proposeAgain: (goalFa: string) => (goalFa ? `این را دوباره آماده کن: ${goalFa}` : 'این پیشنهاد را دوباره آماده کن.'),
  feedbackFailed: 'نظرتان ثبت نشد. دوباره امتحان کنید.',
  // faCount writes Persian digits: 1 gives «۱ درخواست تا آخر ماه مانده.»
  requestsLeft: (count: number) => `${faCount(count)} درخواست تا آخر ماه مانده.`,
  notCharged: 'این پیام درخواستی کم نکرد.',
}
