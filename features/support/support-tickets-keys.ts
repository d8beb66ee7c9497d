/*
 * Names the cache entries for the ticket list and for single threads, reads them through the API,
 * and links them so that a change to one can reach the other.
 */
import { noteChange } from '@/core/api/changes'
import { computedFrom, keepAnswer } from '@/core/follow-changes'
import type { SupportTicket } from './support-ticket'
import { supportTicketsApi } from './support-tickets-api'

/**
 * Registered as a source of the list but not of the threads, so reading a thread does not itself
 * announce a change to threads.
 */
const READ_THREADS = ['read-support-threads']

computedFrom(['support-tickets', ...READ_THREADS], 'support-tickets')
computedFrom(['support-tickets'], 'support-ticket')

export const supportTicketsKeys = {
  list: (workspaceId: string) => ['support-tickets', workspaceId] as const,
  detail: (workspaceId: string, ticketId: string) => ['support-ticket', workspaceId, ticketId] as const,
}

export const readTicketList = ([, workspaceId]: ReturnType<typeof supportTicketsKeys.list>) =>
  supportTicketsApi.list(workspaceId)

/** Reading a thread takes its unread mark away, which the list shows. */
export async function readThread([, workspaceId, ticketId]: ReturnType<typeof supportTicketsKeys.detail>) {
  const ticket = await supportTicketsApi.get(workspaceId, ticketId)
  // Reached after a successful read; a failed one throws above and announces nothing.
  noteChange(READ_THREADS)
  return ticket
}

/** Shows in the thread what a write answered. */
export const keepChangedTicket = (workspaceId: string, ticket: SupportTicket) =>
  void keepAnswer(supportTicketsKeys.detail(workspaceId, ticket.id), ticket)
