// From a message to its reply. No language model stands behind this: wishes are recognised by their keywords.

import { PLAN_ACTIONS_DISABLED } from '@/features/assistant/plan-copy'
import { hasRole } from '../platform/roles'
import type { Stored } from '../platform/store'
import { type AgentPlan, agentMessages, agentPlans } from '../records/assistant'
import { searchKnowledge } from './knowledge'
import { preparePlan } from './plans'
import { type Asking, count, paragraphs, type Reply, type Topics } from './reply'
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

function wishIn(text: string) {
  const [best] = WISHES.map((wish) => ({ ...wish, fit: fitOf(text, wish.when) }))
    .filter(({ fit }) => fit > 0)
    .sort((a, b) => Number(b.isOrder ?? 0) - Number(a.isOrder ?? 0) || b.fit - a.fit)
  return best
}

function preparedAgain({ store, session, text }: Asking): Reply | undefined {
  if (!mentions(text, 'دوباره آماده کن')) return undefined
  const lapsed = store.list(agentPlans, { sessionId: session.id }).filter(({ approvedAt }) => approvedAt === null)
  const plan = lapsed.findLast(({ draft }) => squeeze(text).includes(squeeze(draft.goalFa))) ?? lapsed.at(-1)
  return (
    plan && { text: UNDERSTAND_COPY.preparedAgain, plan: plan.draft, reason: plan.draft.isSetup ? 'setup' : 'answer' }
  )
}

function quotedReply({ store, workspace, text }: Asking): Reply | undefined {
  const citation = searchKnowledge(store, workspace.id, text)
  if (!citation) return undefined
  const quote = paragraphs(UNDERSTAND_COPY.quoted(citation.title), `> ${citation.text}`)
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
  const wished = wishIn(asking.text)
  // A form's answer is one whatever its words. Free text that holds a wish has changed the subject.
  const isAnswer =
    asking.answers !== undefined || asking.location !== undefined || DEVICE_ANSWER.test(sent.text) || !wished
  return (
    preparedAgain(asking) ??
    (isAnswer ? TOPICS[asking.session.topic ?? '']?.(asking) : undefined) ??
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
  const { text, tools = [], parts = [], citations, followUps, handoff, topic = null, reason = 'answer' } = reply
  // During the onboarding every plan leads on to its next step, however it was asked for, and no link leads out.
  const isSetup = asking.workspace.onboarding.mode === 'chat' && asking.session.kind === 'onboarding'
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
