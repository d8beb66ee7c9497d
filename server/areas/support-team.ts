// What the platform's support team does at its own desk.
import { z } from 'zod'
import { SUPPORT_BODY_MAX } from '@/features/support/support-limits'
import { systemAct } from '../books/act'
import { announceAnswer } from '../books/team-notices'
import { PLATFORM_COPY, refuse } from '../platform/answers'
import { type CommandContext, command } from '../platform/route'
import { answeredByTeam, resolvedByTeam, tickets } from '../records/support-tickets'

const TEAM_COPY = {
  sampleAnswer: 'سلام، درخواستتان را دیدیم. لطفاً یک بار دیگر امتحان کنید و نتیجه را همین‌جا بنویسید.',
  sampleProblem: 'تأخیر در رسیدن پیامک‌ها',
}

/** 1042 for "V-1042"; without it, the request that was filed last. */
const number = z.int().optional()

/**
 * Picks the ticket a command works on, within the command's workspace. Drafts are passed over even
 * when their number is given, since they have not been sent to the team; if nothing is left, it
 * refuses with a 404.
 */
function chosenTicket({ store, workspace, input }: CommandContext<{ number?: number }>) {
  const fitting = store.list(tickets, { workspaceId: workspace.id, number: input.number })
  return fitting.findLast(({ status }) => status !== 'draft') ?? refuse(404, 'TICKET_NOT_FOUND', PLATFORM_COPY.notFound)
}

export const answerTicketCommand = command(
  'answer-ticket',
  {
    about: 'The support team answers a request: the newest, unless a number is given.',
    input: z.object({ number, text: z.string().min(1).max(SUPPORT_BODY_MAX).default(TEAM_COPY.sampleAnswer) }),
  },
  (context) => {
    const { store, now, input } = context
    // The answered ticket is stored first, and the notice is made from the stored record.
    const ticket = store.put(tickets, answeredByTeam(chosenTicket(context), input.text, now))
    announceAnswer(systemAct(store, now), ticket)
    return ticket
  },
)

/**
 * Takes the moment of closing from the context's clock; the week for rating is counted from the
 * ticket's resolvedAt.
 */
export const resolveTicketCommand = command(
  'resolve-ticket',
  { about: 'The support team closes a request as solved; it can be rated for a week.', input: z.object({ number }) },
  (context) => context.store.put(tickets, resolvedByTeam(chosenTicket(context), context.now)),
)

export const linkTicketProblemCommand = command(
  'link-ticket-problem',
  {
    about: 'The support team links a request to a known problem that `others` have reported too.',
    input: z.object({
      number,
      title: z.string().min(1).max(160).default(TEAM_COPY.sampleProblem),
      status: z.enum(['open', 'fixed']).default('open'),
      others: z.int().min(0).default(2),
    }),
  },
  (context) => {
    const ticket = chosenTicket(context)
    const { title, status, others } = context.input
    // Linking counts as taking the request up, so a submitted ticket moves to in_progress, while
    // one that waits for the owner or is resolved keeps its status. The request itself is counted
    // with the others: 2 others give a linkedCount of 3.
    return context.store.put(tickets, {
      ...ticket,
      status: ticket.status === 'submitted' ? 'in_progress' : ticket.status,
      problem: { title, status, linkedCount: others + 1 },
    })
  },
)
