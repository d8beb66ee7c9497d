/*
 * Reads recommendations from a server answer, picks which to show and settles what a tap does.
 * readRecommendations drops unusable entries and repeated kinds and sorts the rest by weight.
 * chooseRecommendations splits that list by layer into one next step, ranked by kind, and up to
 * two suggestions, which keep the order of the list they came in. resolveAction then decides
 * between the two actions an entry may carry.
 */
import { readFields, readList } from '@/core/api/read-answer'
import { safeSuggestionHref } from '@/features/assistant/model/answer-links'

/** In the order in which they are offered. */
const CATEGORIES = ['money', 'growth', 'page', 'vorla'] as const

export type RecommendationAction = { labelFa: string } & (
  | { type: 'vorli'; prompt: string }
  | { type: 'link' | 'external'; href: string }
  | { type: 'install' }
)

export interface Recommendation {
  kind: string
  category: (typeof CATEGORIES)[number]
  /** A to-do item, or a suggestion of the assistant. */
  layer: 'next_step' | 'vorli'
  impact: 'high' | 'medium'
  titleFa: string
  whyFa: string
  primary: RecommendationAction
  secondary?: { labelFa: string; href: string; type?: 'vorli'; prompt?: string }
  /** Makes sense only while the web app can still be installed. */
  clientCondition?: 'pwa_installable'
}

/**
 * Consulted only when an entry names no known layer itself.
 */
const VORLI_KINDS = [
  'wallet_low',
  'subscription_renew',
  'lapsed_regulars',
  'free_slots_tomorrow',
  'customer_credit_expiring',
]

/**
 * The position is the rank: the earliest kind present becomes the next step.
 */
const NEXT_STEP_ORDER = [
  'deposits_intro',
  'record_payment',
  'payment_method',
  'share_link',
  'add_staff',
  'staff_without_service',
  'customer_credit_intro',
  'reminders_off',
  'theme_unpublished',
  'logo',
  'hero_image',
  'address',
  'contacts',
  'about',
  'tagline',
  'gallery',
  'install_app',
  'follow_instagram',
]

const trimmed = (value: unknown) => (typeof value === 'string' ? value.trim() : '')

/**
 * Gives the address as URL normalises it, or null unless it is https. The constructor throws on
 * blank or relative text, and the catch turns that into null as well.
 */
function secureAddress(value: unknown) {
  try {
    const { protocol, hostname, href } = new URL(trimmed(value))
    return protocol === 'https:' && hostname ? href : null
  } catch {
    return null
  }
}

/**
 * Null means unusable and costs the whole entry. Each type needs a label; beyond that, "vorli"
 * needs a prompt, "link" and "external" need an accepted address, and "install" needs nothing.
 */
function readAction(sent: unknown): RecommendationAction | null {
  const fields = readFields(sent)
  const [labelFa, type, prompt] = [trimmed(fields.labelFa), trimmed(fields.type), trimmed(fields.prompt)]
  if (!labelFa) return null
  if (type === 'install') return { labelFa, type }
  if (type === 'vorli') return prompt ? { labelFa, type, prompt } : null
  if (type !== 'link' && type !== 'external') return null
  const href = type === 'link' ? safeSuggestionHref(fields.href) : secureAddress(fields.href)
  return href ? { labelFa, type, href } : null
}

function readSecondary(sent: unknown): Recommendation['secondary'] {
  const fields = readFields(sent)
  const [labelFa, href, prompt] = [trimmed(fields.labelFa), safeSuggestionHref(fields.href), trimmed(fields.prompt)]
  // A faulty alternative is merely left out and does not cost the entry, unlike a faulty primary
  // action. Without a prompt, a "vorli" alternative is reduced to a plain link.
  if (!labelFa || !href) return undefined
  return fields.type === 'vorli' && prompt ? { labelFa, href, type: 'vorli', prompt } : { labelFa, href }
}

function readLayer(sent: unknown, kind: string): Recommendation['layer'] {
  if (sent === 'next_step' || sent === 'vorli') return sent
  return VORLI_KINDS.includes(kind) ? 'vorli' : 'next_step'
}

/**
 * Returns one entry or none, so that flatMap can drop the unusable ones.
 */
function readRecommendation(sent: unknown): Recommendation[] {
  const fields = readFields(sent)
  const [kind, titleFa, primary] = [trimmed(fields.kind), trimmed(fields.titleFa), readAction(fields.primary)]
  const category = CATEGORIES.find((known) => known === trimmed(fields.category))
  // The assistant tells of its own requests running out.
  if (!kind || kind === 'agent_credits_low' || !category || !titleFa || !primary) return []
  return [
    {
      kind,
      category,
      layer: readLayer(fields.layer, kind),
      impact: fields.impact === 'high' ? 'high' : 'medium',
      titleFa,
      whyFa: trimmed(fields.whyFa),
      primary,
      secondary: readSecondary(fields.secondary),
      clientCondition: fields.clientCondition === 'pwa_installable' ? 'pwa_installable' : undefined,
    },
  ]
}

/**
 * Lower comes first. The factor 2 keeps impact from outweighing category: money of medium impact
 * weighs 1 and still precedes growth of high impact at 2.
 */
const weightOf = ({ category, impact }: Recommendation) =>
  2 * CATEGORIES.indexOf(category) + (impact === 'high' ? 0 : 1)

export function readRecommendations(answer: unknown): Recommendation[] {
  // Repeated kinds go before the sort, so the one sent first wins whatever its weight. The sort is
  // stable, so equal weights stay in the order sent.
  return readList(readFields(answer).items)
    .flatMap(readRecommendation)
    .filter(({ kind }, index, all) => all.findIndex((other) => other.kind === kind) === index)
    .sort((a, b) => weightOf(a) - weightOf(b))
}

/**
 * Kinds outside the list share the rank after its last place, so they come up only when no listed
 * kind is present. Without this check indexOf would give -1 and put them first.
 */
const rankOf = ({ kind }: Recommendation) =>
  NEXT_STEP_ORDER.includes(kind) ? NEXT_STEP_ORDER.indexOf(kind) : NEXT_STEP_ORDER.length

export function chooseRecommendations(list: Recommendation[], { canInstall = false, setupOpen = false }) {
  // The filters make new arrays, so sorting the steps below leaves the caller's list as it was.
  const fitting = list.filter(({ clientCondition }) => !clientCondition || canInstall)
  const steps = fitting.filter(({ layer }) => layer === 'next_step').sort((a, b) => rankOf(a) - rankOf(b))
  return {
    nextStep: setupOpen ? undefined : steps[0],
    guide: fitting.filter(({ layer }) => layer === 'vorli').slice(0, 2),
  }
}

/** Where a page does the job, a tap goes there rather than to the assistant. */
export function resolveAction({ primary, secondary }: Recommendation): RecommendationAction {
  // An alternative that itself opens the assistant does not count as a page, so the primary action
  // is kept.
  const prefersPage = primary.type === 'vorli' && secondary && secondary.type !== 'vorli'
  return prefersPage ? { type: 'link', labelFa: secondary.labelFa, href: secondary.href } : primary
}
