/*
 * Holds fixed Persian messages for failed or unusable answers; the length warning is built from
 * AGENT_MESSAGE_MAX_LENGTH, so the text follows the limit.
 */
import { faCount } from './model/fa-count'
import { AGENT_MESSAGE_MAX_LENGTH } from './vorli-href'

export const AGENT_CLIENT_COPY = {
  notConnected: 'به راهنما وصل نشدیم. دوباره امتحان کنید.',
  emptyAnswer: 'پاسخ راهنما خالی بود',
  incompleteAnswer: 'جواب راهنما کامل نیامد. دوباره بفرستید.',
  tooLong: `پیام نمی‌تواند بیشتر از ${faCount(AGENT_MESSAGE_MAX_LENGTH)} نویسه باشد.`,
  sessionNotStarted: 'گفت‌وگو شروع نشد. دوباره امتحان کنید.',
  planNotRead: 'این پیشنهاد خوانده نشد.',
  suggestionAction: 'از راهنما بپرس',
}
