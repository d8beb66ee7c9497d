import { mutate } from 'swr'
import type { SupportTicket } from './support-ticket'
import { supportTicketsApi } from './support-tickets-api'

export const supportTicketsKeys = {
  list: (workspaceId: string) => ['support-tickets', workspaceId] as const,
  detail: (workspaceId: string, ticketId: string) => ['support-ticket', workspaceId, ticketId] as const,
}

export const readTicketList = ([, workspaceId]: ReturnType<typeof supportTicketsKeys.list>) =>
  supportTicketsApi.list(workspaceId)

/**
 * Reads the list again although no screen shows it just now, so that the way back finds it true and at once.
 * When that fails the old list is dropped, and whoever shows it next reads it.
 */
export function invalidateTicketList(workspaceId: string) {
  const key = supportTicketsKeys.list(workspaceId)
  mutate(key, readTicketList(key), { revalidate: false }).catch(() => mutate(key, undefined))
}

/** Shows what a write answered, in the thread and in the list. */
export function keepChangedTicket(workspaceId: string, ticket: SupportTicket) {
  void mutate(supportTicketsKeys.detail(workspaceId, ticket.id), ticket, { revalidate: false })
  invalidateTicketList(workspaceId)
}
