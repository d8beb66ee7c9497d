// One bubble group of the thread, and how stored messages become such turns.
import type { AgentFeedback } from './feedback'
import type { MessageLocation } from './location-request'
import type { ImagePart, MessagePart, PartsByType } from './message-parts'
import type { PlanView } from './plan-view'
import { distinctBy, unlessEmpty, withoutAbsent } from './read-values'
import type { AgentCitation, AgentFollowUp, AgentHandoff, AgentMessage, AgentReaction } from './records'

/** The id of the answer that is being streamed, until the server has stored it. */
export const LIVE_ASSISTANT_ID = 'live-assistant'

export interface TurnPlanEntry {
  planId: string
  /** Null when the stored plan could not be read. */
  plan: PlanView | null
  /** When this copy was received, in epoch milliseconds: the newest copy of a plan is the one shown. */
  at: number
}

export interface ToolActivity {
  name: string
  done: boolean
  summaryFa?: string
}

/** An optional field is there only when it holds something: a list is absent rather than empty. */
export interface ChatTurn {
  id: string
  /** The key that the message had while it was live, so that its row stays mounted once it is stored. */
  clientKey?: string
  role: 'user' | 'assistant'
  content: string
  citations: AgentCitation[]
  createdAt?: string
  pending?: boolean
  error?: string
  canRetry?: boolean
  plans?: TurnPlanEntry[]
  notices?: PartsByType['notice'][]
  choices?: PartsByType['choices'][]
  questions?: PartsByType['questions'][]
  locationRequests?: PartsByType['location_request'][]
  ctas?: PartsByType['cta'][]
  pagePreviews?: PartsByType['page_preview'][]
  deviceSetups?: PartsByType['device_setup'][]
  photoRequests?: PartsByType['photo_request'][]
  supportTickets?: PartsByType['support_ticket'][]
  copyBlocks?: PartsByType['copy_blocks'][]
  setupCheck?: PartsByType['setup_check']
  activity?: ToolActivity[]
  startedAt?: number
  followUps?: AgentFollowUp[]
  handoff?: AgentHandoff
  image?: Pick<ImagePart, 'thumbnail' | 'width' | 'height'>
  location?: MessageLocation
  reaction?: AgentReaction
  feedback?: AgentFeedback
  queued?: true
}

export const mergeCitations = (...lists: (readonly AgentCitation[] | undefined)[]) =>
  distinctBy(
    lists.flatMap((list) => list ?? []),
    ({ documentId, chunkId }) => `${documentId}:${chunkId}`,
  )

/** The parts of one type, without their `type`. */
const partsOf = <Type extends keyof PartsByType>(parts: readonly MessagePart[], wanted: Type) =>
  unlessEmpty(parts.flatMap(({ type, ...fields }) => (type === wanted ? [fields as PartsByType[Type]] : [])))

const assistantContent = ({ parts = [] }: AgentMessage, at: number) => ({
  plans: partsOf(parts, 'plan')?.map((entry) => ({ ...entry, at })),
  notices: partsOf(parts, 'notice'),
  choices: partsOf(parts, 'choices'),
  questions: partsOf(parts, 'questions'),
  locationRequests: partsOf(parts, 'location_request'),
  ctas: partsOf(parts, 'cta'),
  pagePreviews: partsOf(parts, 'page_preview'),
  deviceSetups: partsOf(parts, 'device_setup'),
  photoRequests: partsOf(parts, 'photo_request'),
  supportTickets: partsOf(parts, 'support_ticket'),
  copyBlocks: partsOf(parts, 'copy_blocks'),
  setupCheck: partsOf(parts, 'setup_check')?.[0],
})

function userContent({ parts = [], location }: AgentMessage) {
  const image = partsOf(parts, 'image')?.[0]
  return { image: image && { thumbnail: image.thumbnail, width: image.width, height: image.height }, location }
}

function turnOf(message: AgentMessage, at: number, activity: ToolActivity[] = []): ChatTurn | null {
  const { id, role, content, createdAt, citations, reaction, feedback, followUps = [], handoff, queued } = message
  const shown = withoutAbsent(role === 'user' ? userContent(message) : assistantContent(message, at))
  if (!content.trim() && Object.keys(shown).length === 0) return null
  const common = { id, content, createdAt, ...shown }
  if (role === 'user') return withoutAbsent<ChatTurn>({ ...common, role, citations: [], reaction })
  return withoutAbsent<ChatTurn>({
    ...common,
    role: 'assistant',
    citations: mergeCitations(citations),
    activity: unlessEmpty(activity),
    feedback,
    followUps: unlessEmpty(followUps),
    handoff,
    queued,
  })
}

/** `activity` holds the tools of assistant messages by their ids. A tool message only lends its citations. */
export function turnsFromMessages(
  messages: readonly AgentMessage[],
  at = 0,
  activity: Readonly<Record<string, ToolActivity[]>> = {},
): ChatTurn[] {
  const turns: ChatTurn[] = []
  let reply: ChatTurn | null = null
  let toolCitations: AgentCitation[] = []
  const closeReply = () => {
    if (reply) reply.citations = mergeCitations(reply.citations, toolCitations)
    reply = null
    toolCitations = []
  }

  for (const message of messages) {
    if (message.role === 'tool') {
      toolCitations.push(...(message.citations ?? []))
      continue
    }
    if (message.role === 'user') closeReply()
    const turn = turnOf(message, at, activity[message.id])
    if (!turn) continue
    turns.push(turn)
    if (turn.role === 'assistant') reply = turn
  }
  closeReply()
  return turns
}
