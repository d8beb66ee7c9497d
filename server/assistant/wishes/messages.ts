// Automatic SMS, and the wallet that pays for them.

import { getSkipReasonLabel } from '@/features/automations/automation-labels'
import { formatToman } from '@/kit/format/numbers'
import { recentRuns } from '../../areas/automation-answers'
import type { PlanDraft } from '../../records/assistant'
import { TEMPLATES, type TemplateKey, templateOf } from '../../records/automation-templates'
import { automationOf } from '../../records/automations'
import { smsCharges, smsWalletSummary } from '../../records/sms-wallets'
import { doubtAbout, plainly } from '../doubt'
import { customerName, isOn, namedCustomers, thisMonth, wordDay } from '../facts'
import { step } from '../operations/operation-list'
import {
  type Asking,
  bullets,
  button,
  choices,
  count,
  order,
  paragraphs,
  type Reply,
  someOf,
  sumOf,
  wish,
} from '../reply'
import { SENTENCES } from '../sentences'
import { mentions } from '../words'

/**
 * Named in the replies whose facts come from the automations. notSent and cost name the log tool
 * instead, and balance names none.
 */
const tools = ['list_automations']
const TOP_UP = 'شارژ کیف پیامک'
const RECEIPT = { receiptLinks: [{ labelFa: 'پیامک‌های خودکار', path: '/settings/automations' }] }

/** The more exact words stand first. */
const SWITCHABLE: { key: TemplateKey; words: string; group: string }[] = [
  { key: 'appointment_reminder_soon', words: 'همان روز|دو ساعت', group: 'یادآوری نوبت' },
  { key: 'appointment_reminder_night', words: 'شب قبل|یادآوری', group: 'یادآوری نوبت' },
  { key: 'visit_thanks_sms', words: 'تشکر', group: 'پیگیری مشتری' },
  { key: 'customer_invitation_sms', words: 'دعوت', group: 'پیگیری مشتری' },
]

/**
 * A stored automation decides, even when its flag is false, because ?? falls through on null and
 * undefined alone. The template's builtIn counts when the workspace has no record for that key.
 */
const isOnNow = ({ store, workspace }: Asking, key: TemplateKey) =>
  automationOf(store, workspace.id, key)?.isEnabled ?? Boolean(templateOf(key).builtIn)

function enabled(asking: Asking): Reply {
  // This goes through all TEMPLATES, not just the SWITCHABLE ones, so the answer can list messages
  // that switchMessage has no words for. Those in the 'credit' group are left out.
  const on = TEMPLATES.filter(({ key, group }) => group !== 'credit' && isOnNow(asking, key))
  return {
    tools,
    text: paragraphs(
      `${count(on)} پیامک خودکار روشن است:`,
      bullets(on.map(({ title, when }) => `**${title}:** ${when}`)),
    ),
    followUps: [SENTENCES.suggestedMessages],
  }
}

/**
 * Shared by the two replies that turn messages on. An empty wallet does not hold the plan back; it
 * adds a warning beside it. The plan is spread last, so a caller's own receiptLinks or
 * primaryActionFa would win over the defaults given here.
 */
function withWallet(asking: Asking, text: string, plan: PlanDraft): Reply {
  const isEmpty = smsWalletSummary(asking.store, asking.workspace.id, asking.now).state === 'empty'
  const notice = {
    type: 'notice',
    level: 'warning',
    textFa: 'کیف پیامک خالی است؛ تا شارژ نشود پیامکی نمی‌رود.',
  } as const
  return { tools, text, parts: isEmpty ? [notice] : [], plan: { ...RECEIPT, primaryActionFa: 'روشن کن', ...plan } }
}

function switchMessage(asking: Asking): Reply {
  // Turning on is the default, and a verb for turning off wins if both kinds stand in the text.
  // The wish that leads here asks for one of the four verbs, so the default stands for the two
  // "on" verbs.
  const turnsOn = !mentions(asking.text, 'خاموش کن|غیرفعال کن')
  const verb = turnsOn ? 'روشن' : 'خاموش'
  const sentenceOf = (key: TemplateKey) => `پیامک «${templateOf(key).title}» را ${verb} کن`
  // The keys this request could still change: for "on" those that are off now, for "off" those
  // that are on. The one that was meant is still among them, which the check for "already so"
  // relies on.
  const others = SWITCHABLE.map(({ key }) => key).filter((key) => isOnNow(asking, key) !== turnsOn)
  // The first entry that matches is taken, so the order of SWITCHABLE matters. "یادآوری دو ساعت
  // قبل" fits both reminders and gets the soon one, because that stands before the entry with the
  // general word.
  const meant = SWITCHABLE.find(({ words }) => mentions(asking.text, words))
  if (!meant) {
    if (others.length === 0) return { tools, text: `پیامک دیگری نیست که بتوانم ${verb} کنم.` }
    return { tools, text: `این‌ها را می‌توانم ${verb} کنم.`, parts: [choices('کدام پیامک؟', others.map(sentenceOf))] }
  }
  // From here one message is meant. Its own words, title and group, with the verbs of the chosen
  // direction, are what the sentence may hold without raising a doubt. Replacing the space in a
  // two-word group makes two alternatives of it; replace touches the first space alone, so a group
  // of three words would not be split fully.
  const { key, words, group } = meant
  const { title, when } = templateOf(key)
  const known = [
    words,
    title,
    group.replace(' ', '|'),
    'پیامک|خودکار|مشتری|نوبت|قبل',
    turnsOn ? 'روشن|فعال' : 'خاموش|غیرفعال',
  ]
  // A doubt is returned before any plan is made. It is given the plain sentence for this key, the
  // same form that the choices offer.
  const doubt = doubtAbout(asking.text, known, sentenceOf(key))
  if (doubt) return doubt
  // A key missing from others already has the wanted state, so the reply says so and carries no
  // plan.
  if (!others.includes(key)) return { tools, text: `پیامک «${title}» همین الان هم ${verb} است.` }
  const goalFa = `${verb} کردن پیامک «${title}»`
  // Turning off goes round withWallet: it costs nothing, so an empty wallet is not worth a warning
  // here, and no next choices are offered.
  if (!turnsOn) {
    const plan = { ...RECEIPT, goalFa, primaryActionFa: 'خاموش کن', steps: [step('automations.disable', { key })] }
    return { tools, text: `خاموش کردن «${title}» را آماده کردم.`, plan }
  }
  // What could be turned on after this one. With three messages off and one of them meant, two
  // sentences are offered; with none left the field is undefined instead of an empty list.
  const next = others.filter((other) => other !== key)
  return withWallet(asking, `پیامک «${title}» این وقت فرستاده می‌شود: ${when}. نمونهٔ متنش در جزئیات هست.`, {
    goalFa,
    steps: [step('automations.install', { key })],
    nextChoices: next.length > 0 ? next.map(sentenceOf) : undefined,
  })
}

/**
 * Makes one plan with a step for each switchable message that is off. Each step carries its group,
 * so the two reminders share one heading and the two follow-ups another, which are the parts the
 * text invites the owner to untick.
 */
function switchSuggested(asking: Asking): Reply {
  const off = SWITCHABLE.filter(({ key }) => !isOnNow(asking, key))
  if (off.length === 0) return { tools, text: 'همهٔ پیامک‌هایی که پیشنهاد می‌کنم روشن‌اند.' }
  return withWallet(
    asking,
    'این پیامک‌ها نیامدن را کم می‌کنند و مشتری را برمی‌گردانند. تیک هر بخشی را که نمی‌خواهید بردارید.',
    {
      goalFa: 'روشن کردن پیامک‌های پیشنهادی',
      steps: off.map(({ key, group }) => step('automations.install', { key }, group)),
      afterwards: 'از این به بعد خودکار فرستاده می‌شوند و هزینه‌شان از کیف پیامک کم می‌شود.',
    },
  )
}

function notSent(asking: Asking): Reply {
  // No name found in the text leaves this empty, which the filter below reads as "everyone", not
  // as "no one".
  const named = namedCustomers(asking, asking.text).map(({ id }) => id)
  // Runs without a customer are dropped even when nobody is named, as each line of the answer
  // opens with a customer's name. The filters return a new array, so reversing it in place does
  // not disturb the one that recentRuns gave.
  const missed = recentRuns(asking.store, asking.workspace.id, asking.now)
    .filter(({ status }) => status === 'failed' || status === 'skipped' || status === 'canceled')
    .filter(({ customerId }) => customerId && (named.length === 0 || named.includes(customerId)))
    .reverse()
  const logTools = ['list_notification_logs']
  if (missed.length === 0) return { tools: logTools, text: 'در ۳۰ روز گذشته پیامکی پیدا نکردم که نرفته باشد.' }
  return {
    tools: logTools,
    text: paragraphs(
      'این پیامک‌ها در ۳۰ روز گذشته نرفته‌اند:',
      someOf(asking, missed, ({ customerId, templateKey, createdAt, skipReason }) => {
        // An empty label falls back to the general wording too, which is why this is || and not
        // ??.
        const why = getSkipReasonLabel(skipReason) || 'ارسال ناموفق بود'
        return `**${customerName(asking, customerId)}**، ${templateOf(templateKey).title}، ${wordDay(asking, createdAt)}: ${why}`
      }),
      named.length === 0 && 'نام مشتری را بنویسید تا فقط پیامک‌های او را ببینم.',
    ),
  }
}

function cost(asking: Asking): Reply {
  const month = thisMonth(asking)
  // Charges are dated by createdAt and must be marked paid, so the count and the sum cover the
  // same records: three paid charges of 200 give 3 messages and 600 toman.
  const paid = asking.store
    .list(smsCharges, { workspaceId: asking.workspace.id, isPaid: true })
    .filter(({ createdAt }) => isOn(month, createdAt))
  const total = formatToman(sumOf(paid.map(({ costToman }) => costToman)))
  return {
    tools: ['list_notification_logs'],
    text: paid.length
      ? `این ماه ${count(paid)} پیامک رفته و **${total}** هزینه داشته است.`
      : 'این ماه هنوز هزینه‌ای برای پیامک نداده‌اید.',
    followUps: ['موجودی پیامک تا کی کافی است؟'],
  }
}

function balance({ store, workspace, now }: Asking): Reply {
  // daysLeft is null when there is no use to reckon from. The test below is for null itself, so a
  // wallet with 0 days left still gets its number. An empty wallet replaces the outlook
  // altogether, and any state other than 'ok' brings the top-up button.
  const { balanceToman, daysLeft, state } = smsWalletSummary(store, workspace.id, now)
  const outlook =
    daysLeft === null
      ? 'هنوز مصرفی نداشته‌اید که بشود گفت تا کی کافی است.'
      : `با مصرف فعلی حدود ${count(daysLeft)} روز کافی است.`
  return {
    text: `موجودی کیف پیامک **${formatToman(balanceToman)}** است. ${state === 'empty' ? 'تا شارژ نشود پیامکی نمی‌رود.' : outlook}`,
    parts: state === 'ok' ? [] : [button(TOP_UP, '/settings/wallet/top-up')],
  }
}

/**
 * Each string is a set of alternatives, and the strings of an entry belong together. Entries can
 * overlap: a sentence about the suggested messages with "روشن کن" also has the words of the
 * general switch above it. Check both when the words of one change.
 */
export const MESSAGE_WISHES = [
  wish(['پیامک‌های خودکار|پیامک خودکار'], enabled),
  order(['پیامک|یادآوری', 'روشن کن.|فعال کن.|خاموش کن.|غیرفعال کن.'], switchMessage),
  order(
    ['پیامک', 'پیشنهادی', 'روشن کن.|فعال کن.'],
    plainly(SENTENCES.suggestedMessages, 'پیامک|خودکار|همه|فعال', switchSuggested),
  ),
  wish(['پیامک', 'نرفت|نرسید|ارسال نشد'], notSent),
  wish(['پیامک', 'هزینه|خرج'], cost),
  wish(['پیامک|کیف پول', 'موجودی|شارژ'], balance),
]
