// Sales, debts, deposits and the ways of paying.

import { instantToWireDay } from '@/core/dates/tehran'
import { addDaysToJalaliString } from '@/core/dates/wire'
import { formatToman } from '@/kit/format/numbers'
import type { Days } from '../../areas/period-figures'
import { depositSummaryOf } from '../../areas/policy-preview'
import { DAY } from '../../platform/clock'
import { depositSettingsOf } from '../../records/deposit-settings'
import { deposits } from '../../records/deposits'
import { invoices, remainingOf } from '../../records/invoices'
import { orders, totalsOf } from '../../records/orders'
import { depositCardOf, paymentMethodsOf } from '../../records/payment-methods'
import { payments } from '../../records/payments'
import { doubtAboutDay } from '../doubt'
import { customerName, isOn, monthOf, oneDay, thisMonth, thisWeek, visitsOn, wordDay } from '../facts'
import { step } from '../operations/operation-list'
import {
  type Asking,
  bullets,
  button,
  count,
  order,
  paragraphs,
  type Reply,
  someOf,
  sumOf,
  verbatim,
  wish,
} from '../reply'
import { dayIn, exactDayIn, mentions, numberBefore } from '../words'

const tools = ['list_appointments']
/**
 * Used when the request names no percent.
 */
const USUAL_DEPOSIT_PERCENT = 30

/** Visits that were completed on these days, and sales without a visit. */
function salesOn(asking: Asking, days: Days) {
  // Gathers two kinds of order that cannot overlap: those reached through a visit on these days,
  // and those with no appointment, dated by their creation. Without the null appointmentId in the
  // query, the order of a visit would be counted a second time.
  const { store, workspace } = asking
  const walkIns = store
    .list(orders, { workspaceId: workspace.id, appointmentId: null })
    .filter(({ createdAt }) => isOn(days, createdAt))
  // The status filter covers both kinds, so an open walk-in sale is left out just like an
  // unfinished visit.
  const sold = [...visitsOn(asking, days).map(({ orderId }) => store.linked(orders, orderId)), ...walkIns].filter(
    ({ orderStatus }) => orderStatus === 'completed',
  )
  // The sum is of order totals, not of payments received, so a completed order that is still
  // unpaid counts in full. What is owed is the business of debtors.
  return { sold, total: sumOf(sold.map((sale) => totalsOf(sale).totalAmount)) }
}

function sales(asking: Asking): Reply {
  const { text, now } = asking
  // The example sentence names the day exactly one week ago, so it shows a form of question that
  // this function can answer.
  const doubt = doubtAboutDay(asking, `فروش ${wordDay(asking, now - 7 * DAY)} چقدر بود؟`)
  if (doubt) return doubt
  // What was sold on a weekday was sold on the last one of that name.
  const day = exactDayIn(text, now) ?? dayIn(text, now - 6 * DAY)
  // The word for month is tested first and wins over a day found in the same text; with neither,
  // the answer is for this week. The search for a weekday starts six days back: those six and
  // today make seven days, which hold each weekday name once.
  const [period, days] = mentions(text, 'ماه')
    ? ['این ماه', thisMonth(asking)]
    : day
      ? [wordDay(asking, day), oneDay(day)]
      : ['این هفته', thisWeek(asking)]
  const { sold, total } = salesOn(asking, days)
  return {
    tools,
    text: sold.length
      ? `فروش ${period} در کل مجموعه **${formatToman(total)}** است، از ${count(sold)} سفارشِ انجام‌شده.`
      : `برای ${period} هنوز فروشی ثبت نشده است.`,
    followUps: ['فروش این ماه با ماه قبل چه فرقی دارد؟', 'کدام مشتری‌ها هنوز پرداخت نکرده‌اند؟'],
  }
}

/** A month that has only begun is compared with as many days of the last. */
function salesAgainstLastMonth(asking: Asking): Reply {
  const month = thisMonth(asking)
  // The day before the first of this month lies in last month, whatever the length of either, so
  // monthOf gives last month's bounds.
  const last = monthOf(addDaysToJalaliString(month.from, -1))
  // Takes the earlier of two end days by sorting them, as year-first, zero-padded strings sort
  // like dates. On the 12th, last month's 1st plus 12 gives its 13th as the end, which is not
  // itself counted, so 12 days are compared. On the 31st after a shorter month that sum would run
  // into the present month, and last.before caps it. The default is there for the type: the array
  // holds two strings.
  const [sameDays = last.before] = [
    addDaysToJalaliString(last.from, Number(instantToWireDay(asking.now).slice(8))),
    last.before,
  ].sort()
  const { total } = salesOn(asking, month)
  // Cut off at sameDays, unlike the whole of last month, which is totalled separately for the
  // third bullet.
  const { total: before } = salesOn(asking, { from: last.from, before: sameDays })
  // With no sales to compare with, the percent stays 0, which avoids a division by zero and drops
  // the closing sentence. So does a change that rounds to 0. 12 million against 10 gives 20,
  // "more"; 8 against 10 gives -20, shown as 20 and "less".
  const percent = before > 0 ? Math.round((100 * (total - before)) / before) : 0
  return {
    tools,
    text: paragraphs(
      bullets([
        `**این ماه تا امروز:** ${formatToman(total)}`,
        `**همین مدت در ماه قبل:** ${formatToman(before)}`,
        `**کل ماه قبل:** ${formatToman(salesOn(asking, last).total)}`,
      ]),
      percent !== 0 && `تا اینجا ${count(Math.abs(percent))}٪ ${percent > 0 ? 'بیشتر' : 'کمتر'} از ماه قبل فروخته‌اید.`,
    ),
  }
}

function debtors(asking: Asking): Reply {
  const { store, workspace } = asking
  // The invoice of a visit that is still to come holds only its deposit.
  const isDue = (orderId: string | null) =>
    !['pending', 'booked'].includes(store.get(orders, orderId)?.orderStatus ?? '')
  // An invoice counts as a debt when it is not void, has something left to pay and its order is no
  // longer pending or booked. If the order is not found, its status reads as an empty string and
  // the invoice stays in the list. The largest debts come first, so they lead the list.
  const open = store
    .list(invoices, { workspaceId: workspace.id })
    .filter((invoice) => invoice.status !== 'VOID' && remainingOf(invoice) > 0 && isDue(invoice.orderId))
    .sort((a, b) => remainingOf(b) - remainingOf(a))
  if (open.length === 0) return { tools, text: 'فاکتور پرداخت‌نشده‌ای ندارید.' }
  return {
    tools,
    text: paragraphs(
      `${count(open)} فاکتور روی هم **${formatToman(sumOf(open.map(remainingOf)))}** مانده دارد:`,
      someOf(
        asking,
        open,
        (invoice) => `${customerName(asking, invoice.customerId)}: ${formatToman(remainingOf(invoice))}`,
      ),
    ),
    parts: [button('فاکتورها', '/payments')],
  }
}

/**
 * Counts by the day the payment was made, not by the day the deposit was recorded.
 */
function depositsTaken(asking: Asking): Reply {
  const { store, workspace } = asking
  // Refunded deposits go first. The flatMap then swaps each deposit for its payment, and one whose
  // payment is not found becomes an empty list and disappears. An unpaid payment has a null
  // paidAt, which must be ruled out before isOn.
  const taken = store
    .list(deposits, { workspaceId: workspace.id })
    .filter(({ status }) => status !== 'refunded')
    .flatMap(({ paymentId }) => store.get(payments, paymentId) ?? [])
    .filter(({ paidAt }) => paidAt !== null && isOn(thisMonth(asking), paidAt))
  if (taken.length === 0) return { text: 'این ماه هنوز بیعانه‌ای نگرفته‌اید.' }
  return {
    text: `این ماه ${count(taken)} بیعانه گرفته‌اید، روی هم **${formatToman(sumOf(taken.map(({ amount }) => amount)))}**.`,
  }
}

function enableDeposit({ store, workspace, text }: Asking): Reply {
  // "۴۰ درصد" gives 40, a request without a number gives 30, and 150 is held to 100.
  const percent = Math.min(numberBefore('درصد|٪|%', text) ?? USUAL_DEPOSIT_PERCENT, 100)
  const byPrice = 'بیعانه برای هر خدمت جدا تنظیم نمی‌شود؛ ولی وقتی درصدی باشد، خدمت گران‌تر بیعانهٔ بیشتری می‌گیرد.'
  // An empty summary means that deposits are off; otherwise it is the wording of the setting in
  // force, quoted in the reply.
  const current = depositSummaryOf(depositSettingsOf(store, workspace.id))
  const methodTools = ['get_payment_methods']
  // The card is asked for before anything else, since a customer pays the deposit into it. Without
  // one the reply leads to the setup page and no plan is made.
  if (!depositCardOf(store, workspace.id)) {
    return {
      tools: methodTools,
      text: 'برای گرفتن بیعانه اول باید شمارهٔ کارتی ثبت کنید که مشتری به آن واریز کند.',
      parts: [button('راه‌اندازی بیعانه', '/settings/deposit/setup')],
    }
  }
  // Deposits that are already on are described and left as they are.
  if (current) return { tools: methodTools, text: paragraphs(`بیعانه همین الان روشن است: ${current}.`, byPrice) }
  return {
    tools: methodTools,
    text: paragraphs(byPrice, `${count(percent)} درصد را آماده کردم.`),
    plan: {
      goalFa: 'روشن کردن بیعانه',
      titleFa: 'بیعانه روشن شود؟',
      doneFa: 'بیعانه روشن شد.',
      primaryActionFa: 'روشن کن',
      steps: [step('deposits.enable', { percent })],
      receiptLinks: [{ labelFa: 'بیعانه', path: '/settings/deposit' }],
      afterwards: 'رسیدهایی که مشتری‌ها بفرستند برای تأیید به شما می‌رسد.',
    },
  }
}

function methods({ store, workspace }: Asking): Reply {
  // Filters and maps in one pass: an inactive method gives an empty list, which flatMap removes,
  // and an active one gives its name.
  const names = paymentMethodsOf(store, workspace.id).flatMap(({ isActive, name }) => (isActive ? name : []))
  return {
    tools: ['get_payment_methods'],
    text: names.length
      ? paragraphs('این روش‌های پرداخت روشن است:', bullets(names.map(verbatim)))
      : 'هیچ روش پرداختی روشن نیست.',
    parts: [button('روش‌های پرداخت', '/settings/payment-methods')],
  }
}

/**
 * The comparison with last month holds the same sales words as the first entry and adds a second
 * set, so every sentence that fits it fits plain sales as well. Keep that overlap in mind when
 * changing either.
 */
export const MONEY_WISHES = [
  wish(['فروش|درآمد'], sales),
  wish(['فروش|درآمد', 'ماه قبل|ماه پیش|ماه گذشته'], salesAgainstLastMonth),
  wish(['پرداخت نکرده|بدهکار|بدهی'], debtors),
  wish(['بیعانه', 'گرفتم|گرفته‌ام|گرفتیم'], depositsTaken),
  order(['بیعانه', 'روشن کن.|فعال کن.'], enableDeposit),
  wish(['روش‌های پرداخت|روش پرداخت'], methods),
]
