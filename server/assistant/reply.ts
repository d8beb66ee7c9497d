// What a wish is asked, what it answers, and the pieces that answers are made of.

import type { LocationAnswer } from '@/features/assistant/model/location-request'
import type { MessagePart, Question, ToolPart } from '@/features/assistant/model/message-parts'
import type { AgentCitation, AgentHandoff, AgentReaction } from '@/features/assistant/model/records'
import { formatNumberFa } from '@/kit/format/numbers'
import { newId } from '../platform/ids'
import type { WorkspaceContext } from '../platform/route'
import type { Stored } from '../platform/store'
import type { AgentSession, PlanDraft, PreparedReply } from '../records/assistant'
import type { Scope } from './scope'

export interface Asking extends Scope, Pick<WorkspaceContext, 'settings' | 'header'> {
  session: Stored<AgentSession>
  text: string
  /** What was picked in a form, and what was typed into it, by the question's id. */
  answers?: Record<string, { values: string[]; other?: string } | undefined>
  location?: LocationAnswer
  hasImage?: boolean
  /** Lists are cut later. */
  isDetailed?: boolean
}

export interface Reply {
  text: string
  /** The names under which the panel shows what was looked at. */
  tools?: string[]
  parts?: MessagePart[]
  citations?: AgentCitation[]
  plan?: PlanDraft
  followUps?: string[]
  handoff?: AgentHandoff['reason']
  reaction?: AgentReaction
  /** The key of `Topics` that reads the next message first. */
  topic?: string
  /** Only "answer", the default, always costs a request. */
  reason?: PreparedReply['reason']
}

export interface Wish {
  /** Conditions as `fitOf` reads them. Of all wishes, the one that covers most of the message answers. */
  when: string[]
  /** It asks for a change, and so goes before any question that shares its words. */
  isOrder?: true
  answer(asking: Asking): Reply
}

/** Readers of the answer to a question. One that gives nothing leaves the message to the wishes. */
export type Topics = Record<string, (asking: Asking) => Reply | undefined>

export const wish = (when: string[], answer: Wish['answer']): Wish => ({ when, answer })

export const order = (when: string[], answer: Wish['answer']): Wish => ({ when, answer, isOrder: true })

export const count = (counted: number | unknown[]) =>
  formatNumberFa(typeof counted === 'number' ? counted : counted.length)

export const sumOf = (numbers: number[]) => numbers.reduce((sum, number) => sum + number, 0)

/** The values with how often each occurs, the commonest first. */
export function tally<Value>(values: Value[]) {
  const counts = new Map<Value, number>()
  for (const value of values) counts.set(value, (counts.get(value) ?? 0) + 1)
  return [...counts].sort(([, a], [, b]) => b - a)
}

/** An answer is Markdown, and a customer chooses her own name: what people typed makes no link or emphasis in it. */
export const verbatim = (typed: string) =>
  typed.replace(/\s+/g, ' ').replace(/[\\`*_[\]<>~#|]|:(?=\/\/)|(?<=www)\./gi, '\\$&')

export const paragraphs = (...texts: (string | false | undefined)[]) => texts.filter(Boolean).join('\n\n')

export const bullets = (lines: string[]) => lines.map((line) => `- ${line}`).join('\n')

/** The first of a list that may be long, and how many more there are. */
export function someOf<Item>({ isDetailed }: Asking, items: Item[], word: (item: Item) => string) {
  const shown = items.slice(0, isDetailed ? 20 : 8)
  const rest = items.length - shown.length
  return paragraphs(bullets(shown.map(word)), rest > 0 && `و ${count(rest)} مورد دیگر.`)
}

export const button = (labelFa: string, href: string): ToolPart => ({
  type: 'cta',
  id: newId(),
  buttons: [{ labelFa, href, variant: 'primary' }],
})

type Asked = Pick<Question, 'id' | 'header' | 'prompt' | 'options'> & Partial<Question>

export const form = (...questions: Asked[]): ToolPart => ({
  type: 'questions',
  id: newId(),
  questions: questions.map((question) => ({ multiple: false, allowOther: true, ...question })),
})

export const options = (...labels: string[]) => labels.map((labelFa) => ({ labelFa }))

/** Whole sentences, since the panel sends back only the label. */
export const choices = (prompt: string, sentences: string[]): ToolPart => ({
  type: 'choices',
  prompt,
  options: sentences.slice(0, 6).map((labelFa) => ({ labelFa, value: labelFa })),
})

/** All that was picked or typed for one question of a form; without a form, the message itself. */
export function answerTo({ answers, text }: Asking, questionId: string) {
  if (!answers) return text
  const { values = [], other = '' } = answers[questionId] ?? {}
  return [...values, other].filter(Boolean).join('، ')
}
