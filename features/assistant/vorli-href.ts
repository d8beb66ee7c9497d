// The address of the assistant's page. The frame needs it before the assistant is opened, so it imports nothing.

export const DRAFT_PARAM = 'draft'

/** In UTF-16 units. */
export const AGENT_MESSAGE_MAX_LENGTH = 4000

const cleanDraft = (draft?: string | null) => draft?.trim().slice(0, AGENT_MESSAGE_MAX_LENGTH) || null

const searchOf = (query: URLSearchParams) => (String(query) ? `?${query}` : '')

interface AssistantTarget {
  sessionId?: string | null
  /** A text for the composer. */
  draft?: string | null
  /** Starts the guided setup; only a new conversation can. */
  setup?: boolean
}

export function vorliAssistantHref({ sessionId, draft, setup }: AssistantTarget = {}): string {
  const id = sessionId?.trim()
  const text = cleanDraft(draft)
  const query = new URLSearchParams({ ...(text && { [DRAFT_PARAM]: text }), ...(setup && !id && { setup: '1' }) })
  return (id ? `/assistant/${encodeURIComponent(id)}` : '/assistant') + searchOf(query)
}

/** Splits the draft out of a query text. */
export function takeDraftParam(search: string): { draft: string | null; search: string } {
  const query = new URLSearchParams(search)
  const draft = cleanDraft(query.get(DRAFT_PARAM))
  query.delete(DRAFT_PARAM)
  return { draft, search: searchOf(query) }
}
