/*
 * Checks the pull gesture by firing touch events at the wrapped list and reading two visible
 * effects: the status text and the list's top offset. The first tests cover how far a pull must go
 * and when none may begin; the last covers timing between refreshes. Timers are faked so that the
 * gap can be tested to the millisecond.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { beforeEach, expect, test, vi } from 'vitest'
import { PullToRefreshWrapper } from './pull-to-refresh-wrapper'

beforeEach(() => {
  vi.useFakeTimers()
})

const list = () => screen.getByText('list')
/**
 * Null means that no status element is drawn at all.
 */
const hint = () => screen.queryByRole('status')?.textContent ?? null
/**
 * The async act lets promises started by the release settle before the assertions.
 */
const lift = () => act(async () => fireEvent.touchEnd(list()))
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))

/**
 * Travels are measured from the starting point at 100, not from one another, so [200, 40] goes
 * down and then most of the way back.
 */
function pull(...travels: number[]) {
  fireEvent.touchStart(list(), { touches: [{ clientY: 100 }] })
  for (const travel of travels) fireEvent.touchMove(list(), { touches: [{ clientY: 100 + travel }] })
}

// The list follows at half the travel up to 80 px: 150 gives 75 and does not refresh, while 200
// would give 100, is capped at 80 and does. In [60, -30] the move above the start leaves the 30 px
// from before.
test.each([
  { travels: [150], shown: 'برای به‌روزرسانی پایین بکشید', top: '75px', refreshes: 0 },
  { travels: [200], shown: 'رها کنید تا به‌روزرسانی شود', top: '80px', refreshes: 1 },
  { travels: [200, 40], shown: 'برای به‌روزرسانی پایین بکشید', top: '20px', refreshes: 0 },
  { travels: [60, -30], shown: 'برای به‌روزرسانی پایین بکشید', top: '30px', refreshes: 0 },
  { travels: [200], scrollY: 1, shown: null, top: '0px', refreshes: 0 },
  { travels: [200], disabled: true, shown: null, top: '0px', refreshes: 0 },
])('a pull of %j', async ({ travels, scrollY = 0, disabled, shown, top, refreshes }) => {
  vi.stubGlobal('scrollY', scrollY)
  const onRefresh = vi.fn()
  render(
    <PullToRefreshWrapper onRefresh={onRefresh} disabled={disabled}>
      list
    </PullToRefreshWrapper>,
  )
  pull(...travels)
  expect([hint(), list().style.top]).toEqual([shown, top])
  await lift()
  expect(onRefresh).toHaveBeenCalledTimes(refreshes)
  expect([hint(), list().style.top]).toEqual([null, '0px'])
})

test('no pull begins in a column that is itself scrolled down', async () => {
  const onRefresh = vi.fn()
  render(
    <div data-testid="column">
      <PullToRefreshWrapper onRefresh={onRefresh}>list</PullToRefreshWrapper>
    </div>,
  )
  // The scrolled element is the wrapper's parent, so checking the window's own scroll position
  // would not be enough.
  screen.getByTestId('column').scrollTop = 40
  pull(200)
  expect(hint()).toBeNull()
  await lift()
  expect(onRefresh).not.toHaveBeenCalled()
})

test('one refresh runs at a time, a failure ends it, and the next is at least 2 s after the last', async () => {
  let fail = () => {}
  const onRefresh = vi.fn(
    () =>
      new Promise((_, reject) => {
        // Each refresh replaces this, so fail() rejects the most recent one.
        fail = reject
      }),
  )
  render(<PullToRefreshWrapper onRefresh={onRefresh}>list</PullToRefreshWrapper>)
  const pullAndLift = () => {
    pull(200)
    return lift()
  }

  await pullAndLift()
  // Outlasts the 2 s gap, so only the refresh still running can block the next pull.
  await wait(2500)
  await pullAndLift()
  expect([hint(), list().style.top]).toEqual(['در حال به‌روزرسانی…', '80px'])
  expect(screen.getByRole('status').style.opacity).toBe('1')
  await act(async () => fail())
  expect(hint()).toBeNull()
  expect(onRefresh).toHaveBeenCalledTimes(1)

  // Accepted straight after the failure, which shows the gap runs from the start of the last
  // refresh and not from its end.
  await pullAndLift()
  await act(async () => fail())
  // One millisecond short of the gap, so this pull is refused; the next wait completes the 2000.
  await wait(1999)
  await pullAndLift()
  expect(onRefresh).toHaveBeenCalledTimes(2)
  await wait(1)
  await pullAndLift()
  expect(onRefresh).toHaveBeenCalledTimes(3)
})
