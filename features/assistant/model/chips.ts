// The questions that the server proposes for a page.
import { readFields } from '@/core/api/read-answer'
import { anyText, distinctBy, readEach, shortText } from './read-values'

const CHIPS_MAX = 4
const PATH_MAX = 200

export interface AgentChip {
  text: string
  kind: string
  /** Sent at once, or put into the composer. */
  action: 'send' | 'draft'
}

export interface ChipsResponse {
  stage: string | null
  placeholder: string | null
  items: AgentChip[]
}

/** What the composer and the chip rows show. */
export interface ChipsContext {
  placeholder: string
  suggestions: string[]
  chips: AgentChip[]
  stage?: string
}

/** The key of a route's page. */
export function chipsPath(path: string | null | undefined): string {
  if (!path?.startsWith('/')) return '/'
  const page = path.replace(/[?#].*/s, '').replace(/\/$/, '')
  return page.slice(0, PATH_MAX) || '/'
}

function readChip(sent: Record<string, unknown>): AgentChip | null {
  const text = shortText(sent.text, 120)
  if (!text) return null
  return { text, kind: anyText(sent.kind) ?? 'question', action: sent.action === 'draft' ? 'draft' : 'send' }
}

export function parseChipsResponse(answer: unknown): ChipsResponse | null {
  const sent = [readFields(answer).data, answer].map(readFields).find(({ items }) => Array.isArray(items))
  if (!sent) return null
  return {
    stage: shortText(sent.stage, 40) ?? null,
    placeholder: shortText(sent.placeholder, 60) ?? null,
    items: distinctBy(readEach(sent.items, readChip), ({ text }) => text).slice(0, CHIPS_MAX),
  }
}

/** The server's chips replace the built-in ones entirely. */
export function chipsContext(response: ChipsResponse | null | undefined, fallback: ChipsContext): ChipsContext {
  if (!response?.items.length) return fallback
  const { items, placeholder, stage } = response
  return {
    placeholder: placeholder ?? fallback.placeholder,
    suggestions: items.map(({ text }) => text),
    chips: items,
    ...(stage && { stage }),
  }
}
