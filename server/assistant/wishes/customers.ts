// Who comes, who has stopped coming, and what they say.

import { formatNumberFa } from '@/kit/format/numbers'
import { periodMetricsOf } from '../../areas/period-figures'
import { customersByVisits, lapsedRegularsOf } from '../../books/regulars'
import { customers } from '../../records/customers'
import { averageHeadlineOf, isLow, needsReply, reviews } from '../../records/reviews'
import { customerName, isOn, thisMonth, wordDay } from '../facts'
import { type Asking, button, count, paragraphs, type Reply, someOf, wish } from '../reply'
import { SENTENCES } from '../sentences'

const tools = ['list_appointments']

/**
 * The 45 days in both sentences are fixed text. Who counts as away is decided in lapsedRegularsOf,
 * so a different limit there has to be written here too.
 */
function lapsed(asking: Asking): Reply {
  const away = lapsedRegularsOf(asking.store, asking.workspace.id, asking.now)
  if (away.length === 0) return { tools, text: 'همهٔ مشتری‌های همیشگی در ۴۵ روز گذشته آمده‌اند یا نوبت دارند.' }
  return {
    tools,
    text: paragraphs(
      `${count(away)} مشتری همیشگی بیش از ۴۵ روز است نیامده‌اند:`,
      someOf(
        asking,
        away,
        ({ id, visits, lastSeen }) =>
          `**${customerName(asking, id)}:** ${count(visits)} مراجعه، آخرین بار ${wordDay(asking, lastSeen)}`,
      ),
    ),
    followUps: [SENTENCES.winBack],
  }
}

/**
 * A count of zero picks the second sentence, so the reply never reads as a bold zero.
 */
function newcomers(asking: Asking): Reply {
  const { newCustomers } = periodMetricsOf(asking.store, asking.workspace.id, thisMonth(asking))
  const text = newCustomers
    ? `این ماه **${count(newCustomers)} نفر** برای اولین بار نوبت گرفته‌اند.`
    : 'این ماه هنوز مشتری تازه‌ای نوبت نگرفته است.'
  return { tools, text }
}

function mostFrequent(asking: Asking): Reply {
  // Nothing is sorted here: taking the first five gives the most frequent visitors as long as
  // customersByVisits returns the highest counts first.
  const top = customersByVisits(asking.store, asking.workspace.id).slice(0, 5)
  if (top.length === 0) return { tools, text: 'هنوز نوبتِ انجام‌شده‌ای ثبت نشده است.' }
  const lines = someOf(asking, top, ({ id, visits }) => `**${customerName(asking, id)}:** ${count(visits)} مراجعه`)
  return { tools, text: paragraphs('این‌ها بیشتر از همه آمده‌اند:', lines) }
}

function customerCount({ store, workspace }: Asking): Reply {
  const all = store.list(customers, { workspaceId: workspace.id })
  return {
    tools: ['get_workspace_summary'],
    text: `${count(all)} مشتری در فهرست دارید.`,
    parts: [button('مشتری‌ها', '/customers')],
  }
}

const reviewsOf = ({ store, workspace }: Asking) => store.list(reviews, { workspaceId: workspace.id })

/**
 * Only reviews created this month count, for the average as well as for the low scores. The
 * average is rounded to one decimal: 4.26 becomes 42.6, then 43, and is shown as 4.3.
 */
function averageScore(asking: Asking): Reply {
  const recent = reviewsOf(asking).filter(({ createdAt }) => isOn(thisMonth(asking), createdAt))
  const average = averageHeadlineOf(recent)
  // Null means there was no score to average. It has to leave here, because null times ten is 0 in
  // JavaScript and the reply would claim an average of zero.
  if (average === null) return { text: 'این ماه هنوز کسی امتیاز نداده است.' }
  // With no low score the second argument of paragraphs is false instead of a sentence, so the
  // reply is the average alone.
  const low = recent.filter(isLow)
  return {
    text: paragraphs(
      `میانگین امتیاز این ماه **${formatNumberFa(Math.round(average * 10) / 10)} از ۵** است، از ${count(recent)} نظر.`,
      low.length > 0 && `${count(low)} نفر امتیاز پایین داده‌اند.`,
    ),
    followUps: ['کدام نظرها هنوز پاسخ ندارند؟'],
  }
}

function unanswered(asking: Asking): Reply {
  // filter has already made a new array, so reversing in place does not disturb the list that came
  // from the store. The review listed last in the store is shown first.
  const waiting = reviewsOf(asking).filter(needsReply).reverse()
  if (waiting.length === 0) return { text: 'نظر بی‌پاسخی ندارید.' }
  // A review can come without a score. Its headline is then null, the middle part becomes false,
  // and filter(Boolean) drops it before the join, which leaves the name and the day without a
  // stray comma.
  const lines = someOf(asking, waiting, ({ customerId, headline, createdAt }) =>
    [
      customerName(asking, customerId),
      headline !== null && `${formatNumberFa(headline)} از ۵`,
      wordDay(asking, createdAt),
    ]
      .filter(Boolean)
      .join('، '),
  )
  return {
    text: paragraphs(`${count(waiting)} نظر هنوز پاسخ ندارد:`, lines),
    parts: [button('دیدن نظرها', '/tools/surveys/reviews')],
  }
}

/**
 * Each entry ties groups of words to the function that answers them. A bar separates alternatives
 * within a group, such as the written and the spoken form of "has not come".
 */
export const CUSTOMER_WISHES = [
  wish(['مشتری', 'نیامده|نیومده'], lapsed),
  wish(['مشتری‌های تازه|مشتری تازه|مشتری‌های جدید|مشتری جدید'], newcomers),
  wish(['مشتری', 'بیشتر از همه|بهترین|وفادار'], mostFrequent),
  wish(['چند مشتری|چند تا مشتری|تعداد مشتری'], customerCount),
  wish(['امتیاز', 'میانگین|چقدر|چند'], averageScore),
  wish(['نظر', 'پاسخ ندار|بی‌پاسخ|جواب ندار'], unanswered),
]
