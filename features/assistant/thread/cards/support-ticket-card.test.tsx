/*
 * Runs the support ticket card against a fake server through submit, dismissal and an already
 * filed ticket. Most tests start from showDraft, script the answer to one request, press a button
 * and wait for what the card or a toast shows. The failures matter most here: a refusal keeps the
 * draft, while a ticket that is gone ends it.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { SUPPORT_COPY as COPY } from '@/features/support/support-copy'
import type { SupportTicketPart } from '@/features/support/support-ticket'
import { fakeServer, holdRequests, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { SupportTicketCard } from './support-ticket-card'

const TICKET = '/workspaces/w1/support-tickets/t1'
/**
 * The number is empty, so a V-42 on the screen can only have come from the server.
 */
const PART: SupportTicketPart = {
  id: 'p1',
  ticketId: 't1',
  number: '',
  title: 'پیامک نمی‌رسد',
  summary: '',
  category: 'bug',
  state: 'draft',
}

/**
 * The list of tickets is empty while the ticket itself answers as a draft, so the card starts with
 * both of its buttons.
 */
function showDraft() {
  signInAs()
  const server = fakeServer()
  server.answer('GET /workspaces/w1/support-tickets', { tickets: [] })
  server.answer(`GET ${TICKET}`, { id: 't1', status: 'draft' })
  return { server, ...render(<SupportTicketCard part={PART} />) }
}

const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }))

test('a refused submit says why and stays a draft; the next one shows the number', async () => {
  const { server } = showDraft()
  server.answer(`POST ${TICKET}/submit`, { id: 't1', status: 'submitted', number: 42 })
  // Set after the lasting answer and limited to one use, so the first press is refused and the
  // second one succeeds.
  server.answer(`POST ${TICKET}/submit`, refusal(403, 'SUPPORT_SESSION_BLOCKED'), { times: 1 })
  press(COPY.cardSubmit)
  expect((await screen.findByRole('alert')).textContent).toBe(COPY.supportSessionBlocked)
  expect(screen.queryByText(COPY.cardSubmitted)).toBeNull()

  press(COPY.cardSubmit)
  await screen.findByText('V-42')
  // The pressed button is gone by now, so the focus has to land on the card itself.
  await waitFor(() => expect(document.activeElement).toBe(screen.getByRole('region', { name: COPY.cardLabel })))
  expect(screen.queryByRole('alert')).toBeNull()
})

test('a submit that fails behind a closed conversation is told in a toast', async () => {
  const errors = watchErrorToasts()
  const { unmount } = showDraft()
  const release = holdRequests(`POST ${TICKET}/submit`)
  press(COPY.cardSubmit)
  // The request must be on its way before the card is unmounted. Only then does its failure arrive
  // with no card left to show it, which leaves the toast.
  await waitFor(() => expect(fakeServer().sent(`POST ${TICKET}/submit`)).toHaveLength(1))
  unmount()
  release({}, refusal(500, 'INTERNAL'))
  await waitFor(async () => expect(await errors()).toEqual([COPY.submitFailed]))
})

// No answer to the submit is set up here, and that stands for the missing ticket.
test('a ticket that is gone takes its card along on submit', async () => {
  const { container } = showDraft()
  press(COPY.cardSubmit)
  await waitFor(() => expect(container.textContent).toBe(''))
})

test('a dismissal counts when the ticket is gone, and not when the server fails', async () => {
  const { server } = showDraft()
  // The failure is used up by the first press. The second finds no answer set up, as for a ticket
  // that is gone, and that counts as dismissed.
  server.answer(`POST ${TICKET}/dismiss`, refusal(500, 'INTERNAL'), { times: 1 })
  press(COPY.cardDismiss)
  await screen.findByRole('alert')
  expect(screen.queryByText(COPY.cardDismissed)).toBeNull()
  press(COPY.cardDismiss)
  await screen.findByText(COPY.cardDismissed)
})

test('a filed request shows its state without reading the thread, whose answer would no longer count as new', async () => {
  signInAs()
  const server = fakeServer()
  const filed = { id: 't1', status: 'answered', number: 42, title: PART.title, unreadForOwner: true }
  server.answer('GET /workspaces/w1/support-tickets', { tickets: [filed] })
  render(<SupportTicketCard part={{ ...PART, state: 'submitted' }} />)
  // Waiting for the number first makes sure that the card has its data; checked any earlier, the
  // empty list of requests would prove nothing.
  await screen.findByText('V-42')
  expect(server.sent(`GET ${TICKET}`)).toEqual([])
})
