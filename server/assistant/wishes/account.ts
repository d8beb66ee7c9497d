// The business's own settings and its standing with the platform.

import { creditsBreakdownLabel, creditsResetLabel } from '@/features/assistant/model/credits'
import { formatToman } from '@/kit/format/numbers'
import { linesOf, policyOf } from '../../areas/policy-preview'
import { planNumbered } from '../../books/subscription-terms'
import { DAY } from '../../platform/clock'
import { newId } from '../../platform/ids'
import { liveSessions } from '../../platform/tokens'
import { automations } from '../../records/automations'
import { credits } from '../../records/credits'
import { depositSettingsOf } from '../../records/deposit-settings'
import { newsItems } from '../../records/news'
import { NOTIFICATION_GROUPS } from '../../records/notification-types'
import { notificationChoices } from '../../records/notifications'
import { onlinePageOf } from '../../records/online-pages'
import { platformInvoices } from '../../records/platform-invoices'
import { currentTermOf, plans, reservedTermOf } from '../../records/subscriptions'
import { surveys } from '../../records/surveys'
import { creditsOf } from '../allowance'
import { wordDay } from '../facts'
import { type Asking, bullets, button, count, paragraphs, type Reply, wish } from '../reply'
import { mentions } from '../words'

const tools = ['get_subscription']

/**
 * A term that ends at this very moment already counts as over, so the text further down speaks of
 * at least one remaining day.
 */
function subscription(asking: Asking): Reply {
  const { store, workspace, now } = asking
  const term = currentTermOf(store, workspace.id)
  const renew = [button('خرید یا تمدید اشتراک', '/shop')]
  if (!term || term.endsAt <= now) return { tools, text: 'الان اشتراک فعالی ندارید.', parts: renew }
  // With the next period already bought there is nothing left to sell, so the renewal button is
  // withheld and a sentence says that the period starts by itself.
  const isRenewed = reservedTermOf(store, workspace.id) !== undefined
  const name = planNumbered(store, term.planNumber)?.displayName
  // Part of a day is rounded up: with 36 hours left, 1.5 becomes 2 days.
  return {
    tools,
    text: paragraphs(
      `اشتراک «${name}» تا **${wordDay(asking, term.endsAt)}** اعتبار دارد؛ یعنی ${count(Math.ceil((term.endsAt - now) / DAY))} روز دیگر.`,
      isRenewed && 'دورهٔ بعد را هم خریده‌اید و خودش شروع می‌شود.',
    ),
    parts: isRenewed ? [] : renew,
  }
}

/**
 * Describes the plans that the message names, or all that are on sale when it names none.
 */
function planFeatures({ store, text }: Asking): Reply {
  const onSale = store.list(plans, { isActive: true }).sort((a, b) => a.sortOrder - b.sortOrder)
  const named = onSale.filter(({ displayName }) => mentions(text, displayName))
  const described = (named.length > 0 ? named : onSale).map(({ displayName, description }) => {
    // The features are whatever stands between straight double quotes in the description; text
    // outside them is dropped. Whoever edits a description has to keep that quoting, or the list
    // comes out empty.
    const features = [...description.matchAll(/"([^"]+)"/g)].map(([, feature = '']) => feature)
    return paragraphs(`اشتراک **${displayName}** این‌ها را دارد:`, bullets(features))
  })
  return { tools, text: paragraphs(...described), parts: [button('مقایسهٔ اشتراک‌ها', '/shop')] }
}

/**
 * Unpaid invoices are filtered out before the sort, so the zero fallbacks in the comparison never
 * decide the order. They are there for the type, which still allows null.
 */
function lastPayment(asking: Asking): Reply {
  const [last] = asking.store
    .list(platformInvoices, { workspaceId: asking.workspace.id })
    .filter(({ paidAt }) => paidAt !== null)
    .sort((a, b) => (b.paidAt ?? 0) - (a.paidAt ?? 0))
  if (!last?.paidAt) return { tools, text: 'هنوز پرداختی به ورلا نداشته‌اید.' }
  return {
    tools,
    text: `آخرین پرداختتان ${wordDay(asking, last.paidAt)} بود: **${formatToman(last.paidAmount)}** برای «${last.title}».`,
    parts: [button('دیدن فاکتور', `/settings/payments/${last.id}`)],
  }
}

/**
 * Both halves of the sentence come from label functions of the feature model, fed with the same
 * figures, and the reply is marked as support instead of the default answer.
 */
function requestsLeft({ store, workspace, now }: Asking): Reply {
  const left = creditsOf(store, workspace.id, now)
  const text = `${creditsBreakdownLabel(left)} سهم ماهانه ${creditsResetLabel(left)} دوباره پر می‌شود.`
  return { tools: ['get_agent_credit'], text, reason: 'support' }
}

/** In the words that the customer reads, so that the two cannot differ. */
const rules = (lead: string, path: string, kind?: string) => (asking: Asking) => {
  const policy = policyOf(asking.store, asking.workspace)
  // Narrowing to one kind also removes the owner's note, since that note is not tied to any kind
  // of row.
  const shown = kind ? { ...policy, ownerNote: null, rows: policy.rows.filter((row) => row.kind === kind) } : policy
  const { length } = shown.rows
  // If no row of the wanted kind exists, the whole policy is shown. A question about cancelling
  // thus gets the general rules instead of a lead sentence with nothing under it.
  return {
    tools: ['get_workspace_profile'],
    text: paragraphs(lead, bullets(linesOf(length > 0 ? shown : policy))),
    parts: [button('تغییر تنظیم', path)],
  }
}

/**
 * The role decides which notices are listed at all; the member's own choices only add a remark. A
 * notice with some channels turned off therefore stays in the list, with their number in brackets.
 */
function notices({ store, member }: Asking): Reply {
  const lines = NOTIFICATION_GROUPS.flatMap(({ types }) => types)
    .filter(({ roles }) => roles[member.role])
    .map(({ typeKey, title }) => {
      // A member who never changed anything has no record for the type, which reads the same as
      // having no channel off.
      const off = store.list(notificationChoices, { memberId: member.id, typeKey })[0]?.offChannels ?? []
      return off.length > 0 ? `${title} (${count(off)} راه دریافتش را خاموش کرده‌اید)` : title
    })
  return {
    text: paragraphs('این اعلان‌ها برای شما فرستاده می‌شود:', bullets(lines)),
    parts: [button('تنظیم اعلان‌ها', '/settings/notifications')],
  }
}

/**
 * The topic is what ties the next message to this card: replyTo looks up the handler of an answer
 * by the topic of the session. Being a function, it also gives each card an id of its own.
 */
const deviceSetup = (): Reply => ({
  text: 'دو کار لازم است: ورلا را روی گوشی نصب کنید و اجازهٔ اعلان بدهید. هر دو از همین پایین انجام می‌شود.',
  topic: 'device',
  parts: [{ type: 'device_setup', id: newId(), promptFa: 'ورلا را روی این دستگاه آماده کنید.' }],
})

/**
 * One line per live session of the account, not of the workspace, so the count covers sign-ins and
 * may include the same device twice.
 */
function devices(asking: Asking): Reply {
  const lines = liveSessions(asking.store, asking.account.id, asking.now).map(
    ({ client, createdAt }) => `${client === 'android' ? 'اپ اندروید' : 'مرورگر'}، ورود ${wordDay(asking, createdAt)}`,
  )
  return {
    text: paragraphs(`${count(lines)} دستگاه وارد حساب شماست:`, bullets(lines)),
    parts: [button('دستگاه‌ها', '/settings/sessions')],
  }
}

function latestRelease({ store }: Asking): Reply {
  // Takes the last release in the order in which the store lists them; nothing is sorted by date
  // here.
  const release = store.list(newsItems, { kind: 'release' }).at(-1)
  if (!release) return { text: 'هنوز خبری از نسخهٔ تازه منتشر نشده است.' }
  return {
    text: paragraphs(
      `**${release.title}**`,
      release.body ?? false,
      'تنظیمات و اطلاعات مجموعهٔ شما با نسخهٔ تازه عوض نمی‌شود.',
    ),
    parts: [button('همهٔ تازه‌ها', '/news')],
    followUps: ['کدام ابزار ورلا را هنوز امتحان نکرده‌ام؟'],
  }
}

/**
 * Each entry is either a line with a link or false when the tool is already in use, and the filter
 * leaves the lines. One record is enough to count as used, whatever its state, except for
 * deposits, where the setting itself must be on.
 */
function untried({ store, workspace: { id: workspaceId } }: Asking): Reply {
  const unused = [
    !onlinePageOf(store, workspaceId) && '[صفحهٔ اختصاصی](/settings/workspace-online): مشتری خودش نوبت می‌گیرد.',
    store.list(automations, { workspaceId }).length === 0 &&
      '[پیامک خودکار](/settings/automations): یادآوری، نیامدن را کم می‌کند.',
    !depositSettingsOf(store, workspaceId).enabled && '[بیعانه](/settings/deposit): نوبت با پیش‌پرداخت قطعی می‌شود.',
    store.list(credits, { workspaceId }).length === 0 &&
      '[اعتبار مشتری](/settings/customer-credits): دلیلی برای برگشتن.',
    store.list(surveys, { workspaceId }).length === 0 &&
      '[نظرسنجی](/tools/surveys): بعد از هر نوبت نظر مشتری را می‌پرسد.',
  ].filter((line) => line !== false)
  return {
    tools: ['get_workspace_summary'],
    text: unused.length
      ? paragraphs('این‌ها را هنوز راه نینداخته‌اید:', bullets(unused))
      : 'همهٔ ابزارهای اصلی را راه انداخته‌اید.',
  }
}

const RULES = '/settings/booking-rules'

/**
 * Within an entry each string is one group of words, with its alternatives divided by a bar.
 * Entries may overlap, as the two about the subscription do: wishIn takes the best fit, and on a
 * tie its stable sort keeps the one listed earlier. The order of the list is therefore part of the
 * behaviour.
 */
export const ACCOUNT_WISHES = [
  wish(['اشتراک'], subscription),
  wish(['اشتراک', 'چه چیزهایی|امکانات|فرق'], planFeatures),
  wish(['آخرین پرداخت'], lastPayment),
  wish(['درخواست', 'راهنما', 'مانده'], requestsLeft),
  wish(['قوانین نوبت|قانون‌های نوبت'], rules('مشتری پیش از گرفتن نوبت این‌ها را می‌خواند:', RULES)),
  wish(['چند ساعت قبل|تا کی', 'لغو'], rules('دربارهٔ لغو، مشتری این را می‌خواند:', RULES, 'cancel')),
  wish(
    ['لحظهٔ آخر|دقیقهٔ نود'],
    rules(
      'در قوانین نوبت‌دهی تعیین کنید مشتری دست‌کم چقدر زودتر نوبت بگیرد. الان مشتری این را می‌خواند:',
      RULES,
      'notice',
    ),
  ),
  wish(
    ['نوبت', 'خودکار تأیید'],
    rules('مشتری هنگام گرفتن نوبت این را می‌خواند:', '/settings/booking-approval', 'approval'),
  ),
  wish(['اعلان', 'روشن'], notices),
  wish(['اعلان', 'روی گوشی'], deviceSetup),
  wish(['اپ.|برنامه', 'نصب'], deviceSetup),
  wish(['دستگاه', 'وارد'], devices),
  wish(['نسخهٔ جدید|نسخهٔ تازه|این تغییرها|تازه‌های ورلا'], latestRelease),
  wish(['ابزار', 'امتحان نکرده|استفاده نکرده'], untried),
]
