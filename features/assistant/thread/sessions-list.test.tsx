/*
 * Renders the sessions list against a fake server and checks what the user sees when loading,
 * renaming or deleting fails. Each test sets the server's answers first, then acts through buttons
 * and fields found by their copy, and waits for the outcome on screen or in the error toasts
 * before asserting anything else.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import { SWRConfig } from 'swr'
import { expect, test, vi } from 'vitest'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { fakeServer, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { AgentSessionsList } from './sessions-list'
import { SESSIONS_COPY as COPY } from './thread-copy'

const SESSIONS = '/workspace/w1/agent/sessions'

function showList({ failsFirst = false } = {}) {
  signInAs()
  const server = fakeServer()
  server.answer(`GET ${SESSIONS}`, [{ id: 's1', title: 'فروش' }])
  // Served once, ahead of the standing answer above, so that the retry succeeds.
  if (failsFirst) server.answer(`GET ${SESSIONS}`, refusal(403, 'FORBIDDEN'), { times: 1 })
  const onNewChat = vi.fn()
  // A cache of its own keeps lists from leaking between tests, and without SWR's automatic retry a
  // failed load stays until the button is pressed.
  render(
    <SWRConfig value={{ provider: () => new Map(), shouldRetryOnError: false }}>
      <AgentSessionsList activeSessionId="s1" onNewChat={onNewChat} />
    </SWRConfig>,
  )
  return { server, onNewChat }
}

const press = async (name: string) => fireEvent.click(await screen.findByRole('button', { name }))

test('a failed load is not an empty list, and can be tried again', async () => {
  showList({ failsFirst: true })
  await screen.findByText(COPY.loadFailed)
  expect(screen.queryByText(COPY.empty)).toBeNull()
  await press(FEEDBACK_COPY.retry)
  await screen.findByText('فروش')
})

test('a rename that got no answer says so and keeps the typed title', async () => {
  const { server } = showList()
  const toasts = watchErrorToasts()
  server.cut(`PATCH ${SESSIONS}/s1`)
  await press(COPY.renameOf('فروش'))
  const field = await screen.findByLabelText<HTMLInputElement>(COPY.titleField)
  fireEvent.change(field, { target: { value: ' فروش دی ' } })
  fireEvent.submit(field.form!)

  await expect.poll(toasts).toHaveLength(1)
  // The title is trimmed for the request only; the field below keeps its spaces, and is still the
  // same attached element.
  expect(server.sent(`PATCH ${SESSIONS}/s1`)[0]?.body).toEqual({ title: 'فروش دی' })
  expect([field.isConnected, field.value]).toEqual([true, ' فروش دی '])
})

test('the open conversation gives way to a new one only once it is really deleted', async () => {
  const { server, onNewChat } = showList()
  const toasts = watchErrorToasts()
  server.answer(`DELETE ${SESSIONS}/s1`, {})
  server.answer(`DELETE ${SESSIONS}/s1`, refusal(403, 'FORBIDDEN'), { times: 1 })
  await press(COPY.deleteOf('فروش'))
  await press(COPY.delete)
  // Waiting for the toast proves that the refusal has arrived; checked earlier, the next line
  // would pass merely because nothing had happened yet.
  await expect.poll(toasts).toHaveLength(1)
  expect(onNewChat).not.toHaveBeenCalled()

  // Set before the second attempt, so that a reload after the deletion finds no sessions.
  server.answer(`GET ${SESSIONS}`, [])
  // The first attempt must have finished before the button is pressed again.
  await waitFor(() => expect(screen.getByRole('button', { name: COPY.delete }).ariaBusy).toBeFalsy())
  await press(COPY.delete)
  await screen.findByText(COPY.empty)
  // Counts both attempts, so the refused one must not have added a call.
  expect(onNewChat).toHaveBeenCalledOnce()
})
