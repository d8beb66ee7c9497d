/*
 * Holds the Persian wording of the support screens and the small rules that choose between
 * wordings. Fixed texts sit in lookup objects, while two functions pick a text from a ticket's
 * data: one for the banner about a known problem, one for the name above a message. Both are pure,
 * and the banner leaves the formatting of its number to the caller.
 */
import type { SupportTicketMessage, SupportTicketProblem, TicketStatus } from './support-ticket'

export const SUPPORT_COPY = {
  listTitle: 'درخواست‌های پشتیبانی',
  newRequest: 'درخواست تازه',
  newTitle: 'درخواست تازه',
  newDescription: 'جواب را همین‌جا و با اعلان می‌گیرید.',
  attachImages: 'افزودن عکس',
  attachHint: 'حداکثر ۳ عکس',
  submit: 'ثبت درخواست',
  submitting: 'در حال ثبت…',
  submitted: 'درخواست ثبت شد.',
  submitFailed: 'درخواست ثبت نشد. دوباره امتحان کنید.',
  limitFallback: 'امروز چند درخواست ثبت کرده‌اید؛ فردا دوباره امتحان کنید یا در درخواست‌های قبلی بنویسید.',
  bodyTooShort: 'کمی بیشتر توضیح دهید.',
  errorPageNote: 'جزئیات خطا همراه درخواست فرستاده می‌شود.',
  emptyTitle: 'هنوز درخواستی ثبت نکرده‌اید',
  emptyDescription: 'اگر جایی گیر کردید یا چیزی درست کار نمی‌کند، بنویسید؛ تیم ورلا جواب می‌دهد.',
  loadFailed: 'فهرست درخواست‌ها باز نشد. اینترنت را بررسی کنید و دوباره امتحان کنید.',
  ticketLoadFailed: 'این درخواست باز نشد. دوباره امتحان کنید.',
  notFound: 'این درخواست پیدا نشد.',
  retry: 'دوباره امتحان کنید',
  teamName: 'پشتیبانی ورلا',
  vorliName: 'راهنما',
  you: 'شما',
  replyLabel: 'پاسخ',
  replySend: 'ارسال',
  replyFailed: 'پیام فرستاده نشد. دوباره امتحان کنید.',
  closedTitle: 'این درخواست بسته شده است.',
  closedDescription: 'اگر هنوز مشکل دارید، یک درخواست تازه ثبت کنید.',
  rateQuestion: 'مشکل حل شد؟',
  rateUp: 'بله',
  rateDown: 'نه',
  rateThanks: 'ممنون از نظرتان.',
  rateFailed: 'نظر شما ثبت نشد.',
  imageFailed: 'عکس باز نشد',
  supportSessionBlocked: 'در ورود پشتیبانی نمی‌شود درخواست ثبت کرد یا پاسخ داد.',
  cardLabel: 'درخواست پشتیبانی',
  cardSubmit: 'ثبت درخواست پشتیبانی',
  cardDismiss: 'نه، لازم نیست',
  cardSubmitted: 'درخواست پشتیبانی ثبت شد',
  cardDismissed: 'ثبت نشد',
  cardReplyLine: 'جواب تیم در «درخواست‌های پشتیبانی» و با اعلان‌های ورلا به شما می‌رسد.',
  cardOpen: 'دیدن درخواست',
  cardFailed: 'انجام نشد. دوباره امتحان کنید.',
  reportError: 'گزارش این خطا',
  contactSupport: 'با پشتیبانی تماس بگیرید',
}

/**
 * `satisfies` makes the compiler demand a label for each status, so adding a status without one
 * fails to build.
 */
export const TICKET_STATUS_LABELS = {
  draft: 'پیش‌نویس',
  submitted: 'ثبت شد',
  in_progress: 'در حال بررسی',
  waiting_owner: 'منتظر پاسخ شما',
  resolved: 'حل شد',
} satisfies Record<TicketStatus, string>

const PROBLEM_COPY = {
  fixed: 'این مشکل برطرف شده است.',
  known: 'این مشکل را می‌دانیم و داریم رویش کار می‌کنیم.',
  // Takes text, not a number, because the count has been formatted by then.
  shared: (others: string) => `این مشکل را می‌دانیم، ${others} نفر دیگر هم گزارش داده‌اند`,
}

/**
 * The default formatter writes Latin digits; pass another one to get Persian digits.
 */
export function problemBannerText(problem: SupportTicketProblem, formatCount: (count: number) => string = String) {
  if (problem.status === 'fixed') return PROBLEM_COPY.fixed
  // The count includes this request: 3 linked requests mean 2 others, while 1, or 0 for an unknown
  // count, gives the text that mentions nobody else.
  const others = problem.linkedCount - 1
  return others > 0 ? PROBLEM_COPY.shared(formatCount(others)) : PROBLEM_COPY.known
}

/** `isMine` says whether the viewer filed the request: a colleague's request shows its writers' names. */
export function ticketAuthorLabel(
  { author, authorName }: Pick<SupportTicketMessage, 'author' | 'authorName'>,
  isMine?: boolean,
) {
  if (author === 'team') return SUPPORT_COPY.teamName
  if (author === 'vorli') return SUPPORT_COPY.vorliName
  if (author === 'system') return ''
  // Only an explicit false brings out the name. With `isMine` left undefined, or with no name
  // known, the message is labelled as the viewer's own.
  return isMine === false && authorName ? authorName : SUPPORT_COPY.you
}
