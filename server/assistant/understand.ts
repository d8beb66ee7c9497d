// From a message to its reply. No language model stands behind this: wishes are recognised by their keywords.

import { PLAN_ACTIONS_DISABLED } from '@/features/assistant/model/plan-copy'
import { VORLI_CONTINUE_SETUP_LABEL } from '@/features/assistant/vorli-copy'
import { hasRole } from '../platform/roles'
import type { Stored } from '../platform/store'
import { type AgentPlan, agentMessages, agentPlans } from '../records/assistant'
import { searchKnowledge } from './knowledge'
import { hasMoved, preparePlan } from './plans'
import { type Asking, count, paragraphs, type Reply, type Topics, verbatim } from './reply'
import { SENTENCES } from './sentences'
import { switchesOf } from './switches'
import type { Opening } from './turns'
import { ACCOUNT_WISHES } from './wishes/account'
import { CALENDAR_WISHES } from './wishes/calendar'
import { CUSTOMER_WISHES } from './wishes/customers'
import { GUIDE_WISHES } from './wishes/guides'
import { HOURS_TOPICS, HOURS_WISHES } from './wishes/hours'
import { LOYALTY_TOPICS, LOYALTY_WISHES } from './wishes/loyalty'
import { MESSAGE_WISHES } from './wishes/messages'
import { MONEY_WISHES } from './wishes/money'
import { OFFER_TOPICS, OFFER_WISHES } from './wishes/offer'
import { PAGE_TOPICS, PAGE_WISHES } from './wishes/page'
import { nextSetupStep, SETUP_WISHES, setupTopics } from './wishes/setup'
import { TALK_TOPICS, TALK_WISHES } from './wishes/talk'
import { fitOf, mentions, squeeze } from './words'

const WISHES = [
  ...CALENDAR_WISHES,
  ...HOURS_WISHES,
  ...OFFER_WISHES,
  ...CUSTOMER_WISHES,
  ...MONEY_WISHES,
  ...MESSAGE_WISHES,
  ...LOYALTY_WISHES,
  ...PAGE_WISHES,
  ...ACCOUNT_WISHES,
  ...SETUP_WISHES,
  ...GUIDE_WISHES,
  ...TALK_WISHES,
]

const TOPICS: Topics = {
  ...HOURS_TOPICS,
  ...OFFER_TOPICS,
  ...LOYALTY_TOPICS,
  ...PAGE_TOPICS,
  ...setupTopics({ ...HOURS_TOPICS, ...OFFER_TOPICS }),
  ...TALK_TOPICS,
}

const UNDERSTAND_COPY = {
  unknown: 'این را متوجه نشدم. دربارهٔ نوبت‌ها، مشتری‌ها، فروش، خدمات، ساعت کاری و پیامک‌ها می‌توانم کمک کنم.',
  unknownInSetup: 'این را متوجه نشدم. اول راه‌اندازی را جلو ببریم.',
  cannot: 'این کار را نمی‌توانم انجام بدهم و چیزی را عوض نکردم. شاید از صفحهٔ خودش در پنل بشود.',
  nothingLeft: 'آن نوبت‌ها در این فاصله عوض شده‌اند. دوباره بگویید چه کار کنم.',
  image: 'عکستان رسید، ولی من نمی‌توانم عکس بخوانم. آنچه در آن است را بنویسید تا کمک کنم.',
  quoted: (title: string) => `در «${title}» نوشته‌اید:`,
  preparedAgain: 'با اطلاعات الان دوباره آماده‌اش کردم.',
  byHand: 'این تغییر را از تنظیمات خودتان انجام دهید.',
  needs: {
    owner: 'این کار را فقط مالک مجموعه می‌تواند انجام دهد.',
    admin: 'این کار را فقط مالک یا ادمین می‌تواند انجام دهد.',
  },
  done: 'انجام شد.',
  partly: (done: string, total: string) => `${done} کار از ${total} کار انجام شد.`,
  failed: (summary: string) => `${summary} انجام نشد. می‌توانید دوباره امتحانش کنید یا از آن بگذرید.`,
}

/** The card's "edit" puts this before what the owner writes. */
const EDIT_PREFIX = /^[^:]{0,30}تغییر بده:\s*/

/** The one line in which the device setup reports its two steps. */
const DEVICE_ANSWER = /^اپ.* · اعلان/

/** A message with one of these asks for a change, and a list of tomorrow's visits is no answer to it. */
const CHANGE_VERBS = [
  ...'حذف پاک منتقل جابه‌جا عوض ثبت اضافه رزرو لغو خاموش روشن فعال غیرفعال'.split(' ').map((word) => `${word} کن.`),
  'بگذار.|بذار.|بزار.|بفرست.|تغییر بده',
].join('|')

function wishIn(text: string) {
  const [best] = WISHES.map((wish) => ({ ...wish, fit: fitOf(text, wish.when) }))
    .filter(({ fit }) => fit > 0)
    .sort((a, b) => Number(b.isOrder ?? 0) - Number(a.isOrder ?? 0) || b.fit - a.fit)
  return best
}

function preparedAgain(asking: Asking): Reply | undefined {
  const { store, session, text } = asking
  if (!mentions(text, 'دوباره آماده کن')) return undefined
  const lapsed = store.list(agentPlans, { sessionId: session.id }).filter(({ approvedAt }) => approvedAt === null)
  const plan = lapsed.findLast(({ draft }) => !text.includes(':') || squeeze(text).includes(squeeze(draft.goalFa)))
  if (!plan) return undefined
  // A visit that has been moved since is no longer the one that was meant.
  const steps = plan.draft.steps.filter((_, index) => {
    const step = plan.steps[index]
    return !(step?.op.startsWith('appointments.') && hasMoved(asking, step))
  })
  if (steps.length === 0) return { text: UNDERSTAND_COPY.nothingLeft, reason: 'off_topic' }
  const reason = plan.draft.isSetup ? 'setup' : 'answer'
  return { text: UNDERSTAND_COPY.preparedAgain, plan: { ...plan.draft, steps }, reason }
}

function quotedReply({ store, workspace, text }: Asking): Reply | undefined {
  const citation = searchKnowledge(store, workspace.id, text)
  if (!citation) return undefined
  const quote = paragraphs(UNDERSTAND_COPY.quoted(verbatim(citation.title)), `> ${verbatim(citation.text)}`)
  return { text: quote, tools: ['search_knowledge'], citations: [citation] }
}

function unknownReply(asking: Asking): Reply {
  const { store, session, hasImage } = asking
  if (hasImage) return { text: UNDERSTAND_COPY.image, reason: 'off_topic' }
  if (session.kind === 'onboarding') return nextSetupStep(asking, UNDERSTAND_COPY.unknownInSetup)
  const last = store.list(agentMessages, { sessionId: session.id, role: 'assistant' }).at(-1)
  return {
    text: UNDERSTAND_COPY.unknown,
    followUps: [SENTENCES.today, SENTENCES.freeTomorrow, SENTENCES.abilities],
    handoff: last?.content === UNDERSTAND_COPY.unknown ? 'repeat' : undefined,
    reason: 'off_topic',
  }
}

export function replyTo(sent: Asking): Reply {
  const asking = { ...sent, text: sent.text.replace(EDIT_PREFIX, '') }
  // What follows "یادت باشد که" or "گزارش کن:" is matter, whatever orders it holds.
  const leading = wishIn(asking.text.split(/:\s|\sکه\s/)[0] ?? '')
  const wished = leading?.isOrder ? leading : wishIn(asking.text)
  const isBeyond = !wished?.isOrder && mentions(asking.text, CHANGE_VERBS)
  // A form's answer is one whatever its words. Free text that holds a wish has changed the subject.
  const isAnswer =
    asking.answers !== undefined || asking.location !== undefined || DEVICE_ANSWER.test(sent.text) || !wished
  return (
    preparedAgain(asking) ??
    (isAnswer ? TOPICS[asking.session.topic ?? '']?.(asking) : undefined) ??
    (isBeyond ? { text: UNDERSTAND_COPY.cannot, reason: 'off_topic' } : undefined) ??
    wished?.answer(asking) ??
    quotedReply(asking) ??
    unknownReply(asking)
  )
}

/** What the assistant says by itself when a plan has run. */
export function replyAfter(asking: Asking, { draft, steps }: Stored<AgentPlan>): Reply {
  const failed = steps.find(({ status }) => status === 'failed')
  if (failed) return { text: UNDERSTAND_COPY.failed(failed.summaryFa), reason: 'continue' }
  if (draft.isSetup) return { ...nextSetupStep(asking), reason: 'continue' }
  const done = steps.filter(({ status }) => status === 'succeeded')
  const whole = draft.afterwards ?? UNDERSTAND_COPY.done
  return {
    text: done.length === steps.length ? whole : UNDERSTAND_COPY.partly(count(done), count(steps)),
    reason: 'continue',
  }
}

/** A plan is offered only to somebody who could run it. */
export function openingOf(asking: Asking, reply: Reply): Opening {
  const { text, tools = [], citations, handoff, topic = null, reason = 'answer' } = reply
  // During the onboarding every plan leads on to its next step, however it was asked for, and no link leads out.
  const isSetup = asking.workspace.onboarding.mode === 'chat' && asking.session.kind === 'onboarding'
  const isDetour = isSetup && reply.reason !== 'setup' && reply.reason !== 'continue'
  const parts = (reply.parts ?? []).filter(({ type }) => !isDetour || type !== 'cta')
  // The way on after a detour, after a plan that was declined, and when the word that follows a plan gets lost.
  const followUps = isSetup && parts.length === 0 ? [VORLI_CONTINUE_SETUP_LABEL] : reply.followUps
  const draft =
    reply.plan && isSetup ? { ...reply.plan, isSetup, nextChoices: undefined, receiptLinks: undefined } : reply.plan
  const plan = draft && preparePlan(asking, draft)
  if (plan && !switchesOf(asking.store, asking.workspace.id).actionsEnabled) {
    const notice = { type: 'notice', level: 'warning', textFa: PLAN_ACTIONS_DISABLED } as const
    return openingOf(asking, { text: UNDERSTAND_COPY.byHand, parts: [notice], reason: 'off_topic' })
  }
  if (plan && plan.need !== 'member' && !hasRole(asking.member, plan.need)) {
    return openingOf(asking, { text: UNDERSTAND_COPY.needs[plan.need], reason: 'off_topic' })
  }
  return {
    tools: plan ? [...tools, 'propose_plan'] : tools,
    reply: {
      content: text,
      parts,
      citations,
      plan,
      topic,
      reason,
      suggestions: followUps?.map((followUp) => ({ text: followUp, kind: 'question' })),
      handoff: handoff && { reason: handoff },
    },
  }
}
