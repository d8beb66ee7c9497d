// Leading a business to its first booking. The next step is read from the data, so it may be done by hand as well.

import { instantToWire } from '@/core/dates/tehran'
import type { SetupCheckItem, ToolPart } from '@/features/assistant/model/message-parts'
import { VORLI_CONTINUE_SETUP_LABEL } from '@/features/assistant/vorli-copy'
import { blockersIn, setupStepsOf } from '../../areas/setup-status'
import { workspaces } from '../../records/workspaces'
import { type Asking, button, count, order, paragraphs, type Reply, type Topics, verbatim, wish } from '../reply'
import { SENTENCES } from '../sentences'
import { mentions } from '../words'
import { askHours } from './hours'
import { askServices, assignToSelf } from './offer'
import { enrollReply, PAGE_GAPS, pageUrlOf, previewOf, shownPageOf } from './page'

/**
 * Steps are worked out again on each call, so a step done by hand in the panel counts the next
 * time the owner writes.
 */
const stepsOf = ({ store, workspace }: Asking) => setupStepsOf(store, workspace)

/**
 * Keyed by step key. A step that can block booking needs an entry here, because nextSetupStep
 * answers an unknown key with `ready`. The replies stay plain: asSetup marks them afterwards, and
 * marking twice would give a topic like "setup:setup:x".
 */
const STEP_REPLIES: Record<string, (asking: Asking) => Reply> = {
  business_type: () => ({
    text: 'نوع کسب‌وکار را انتخاب کنید تا پیشنهادهایم به کارتان بخورد.',
    parts: [button('انتخاب نوع کسب‌وکار', '/setup/business-type')],
  }),
  working_hours: () => askHours('از ساعت کاری شروع کنیم؛ مشتری‌ها فقط در همین ساعت‌ها نوبت می‌گیرند.'),
  services: (asking) => askServices(asking, 'حالا خدمات. از این‌ها انتخاب کنید یا خدمت خودتان را بنویسید.'),
  staff_services: assignToSelf,
  online_page: () => enrollReply('یک قدم مانده: صفحهٔ اختصاصی، همان جایی که مشتری‌ها از آن نوبت می‌گیرند.'),
}

function ready(asking: Asking): Reply {
  const { store, workspace, session } = asking
  // Reaching this reply is what ends the chat onboarding. Other modes are left as they are, so
  // asking again later writes nothing.
  if (workspace.onboarding.mode === 'chat')
    store.put(workspaces, { ...workspace, onboarding: { ...workspace.onboarding, mode: 'done' } })
  const page = shownPageOf(asking)
  return {
    tools: ['show_setup_check'],
    text: `${verbatim(workspace.name)} آمادهٔ نوبت گرفتن است. لینک این صفحه را به مشتری‌ها بدهید؛ هر سؤالی هم داشتید، من در همهٔ صفحه‌های پنل هستم.`,
    parts: [
      ...(page ? [previewOf(asking, page)] : []),
      button(session.kind === 'onboarding' ? 'ورود به پنل' : 'رفتن به خانه', '/home'),
    ],
  }
}

/**
 * Marks a plain reply as part of the setup. A topic "x" becomes "setup:x", the key under which
 * setupTopics registers its reader; the two prefixes must stay equal or the owner's answer finds
 * no reader. A reply without a plan or topic stays without one.
 */
const asSetup = (reply: Reply, lead?: string): Reply => ({
  ...reply,
  text: paragraphs(lead, reply.text),
  plan: reply.plan && { ...reply.plan, isSetup: true },
  // Its answer is read as the topic says, and then belongs to the setup too.
  topic: reply.topic && `setup:${reply.topic}`,
  reason: 'setup',
})

export function nextSetupStep(asking: Asking, lead?: string): Reply {
  // Only blockers lead the way, in the order blockersIn gives them; undone recommendations don't
  // hold up `ready`. With no blockers `next` is undefined, its key falls back to '' and `ready`
  // answers.
  const [next] = blockersIn(stepsOf(asking))
  return asSetup((STEP_REPLIES[next?.key ?? ''] ?? ready)(asking), lead)
}

export const kickoffReply = (asking: Asking) =>
  nextSetupStep(asking, `«${verbatim(asking.workspace.name)}» ساخته شد. با سه قدم کوتاه آمادهٔ نوبت گرفتن می‌شود.`)

/** The home screen names the step that it wants help with. */
function continueSetup(asking: Asking): Reply {
  // Searches all undone steps, not just blockers, so a recommended step can be asked for by its
  // title too. If the text mentions several titles, the first in step order wins.
  const named = stepsOf(asking).find(({ done, titleFa }) => !done && mentions(asking.text, titleFa))
  // The staff step is offered only when it lists issues. Without any, or when no step is named or
  // the named one has no reply, the next blocker is asked for instead.
  const isPossible = named?.key !== 'staff_services' || named.issues.length > 0
  const reply = named && isPossible && STEP_REPLIES[named.key]?.(asking)
  return reply ? asSetup(reply) : nextSetupStep(asking)
}

function check(asking: Asking): Reply {
  const steps = stepsOf(asking)
  const blockers = blockersIn(steps)
  const page = shownPageOf(asking)
  const open = steps
    .filter(({ done }) => !done)
    .map((one): SetupCheckItem => {
      // `includes` compares by identity, so the blockers have to come from this same `steps` array
      // and not from another stepsOf call.
      const kind = blockers.includes(one) ? 'blocker' : 'recommendation'
      return { key: one.key, titleFa: one.titleFa, actionFa: 'انجام', path: one.link.path, kind }
    })
  // Without a shown page there are no gaps to list, and a gap is never a blocker.
  const gaps = PAGE_GAPS.filter(({ isOpen }) => page && isOpen(page)).map(({ section, titleFa }): SetupCheckItem => {
    return {
      key: section,
      titleFa,
      actionFa: 'افزودن',
      path: `/settings/workspace-online/${section}`,
      kind: 'recommendation',
    }
  })
  const { completedAt } = asking.workspace
  // `bookable` looks at blockers alone. With one blocker, two undone recommendations and one page
  // gap, `blockers` is 1 while `remaining` holds four items, steps first.
  const part: ToolPart = {
    type: 'setup_check',
    bookable: blockers.length === 0,
    blockers: blockers.length,
    pageUrl: page ? pageUrlOf(asking, page) : null,
    completedAt: completedAt === null ? null : instantToWire(completedAt),
    remaining: [...open, ...gaps],
  }
  return {
    tools: ['diagnose_workspace_setup'],
    text: part.bookable
      ? 'مجموعه آماده است و مشتری‌ها می‌توانند نوبت بگیرند.'
      : `${count(blockers)} کار مانده تا مشتری‌ها بتوانند نوبت بگیرند.`,
    parts: [part],
    followUps: [part.bookable ? SENTENCES.copyBlocks : VORLI_CONTINUE_SETUP_LABEL],
    reason: 'setup',
  }
}

export const SETUP_WISHES = [
  order([`${VORLI_CONTINUE_SETUP_LABEL}|راه بیندازم|راه بیندازیم`], continueSetup),
  wish(['راه‌اندازی', 'مانده|باقی'], check),
]

/** The answers to the setup's own questions. */
export const setupTopics = (topics: Topics): Topics =>
  Object.fromEntries(
    Object.entries(topics).map(([name, read]) => [
      `setup:${name}`,
      (asking: Asking) => {
        // An answer the topic can't read stays undefined; asSetup needs a real reply to work on.
        const reply = read(asking)
        return reply && asSetup(reply)
      },
    ]),
  )
