/*
 * Drives WeekStrip through real pointer and click events and checks which week changes and
 * selections it reports. The setUp helper renders the strip, gives it a fixed size and returns the
 * gestures, while one reports array collects the callbacks in order. Time is faked, because both
 * swipe speed and the end of a slide depend on it.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import type { ComponentProps } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { WeekStrip, type WeekStripDay } from './week-strip'

/**
 * Each call builds a new array, and that new identity is what ends a swipe in the strip.
 */
const week = () =>
  Array.from({ length: 7 }, (_, position): WeekStripDay => {
    const key = `day-${position}`
    return { key, label: key, weekday: 'ش', dayNumber: '۱', selected: false, today: false, off: false, mark: 'none' }
  })

beforeEach(() => {
  vi.useFakeTimers()
})

function setUp(overrides: Partial<ComponentProps<typeof WeekStrip>> = {}) {
  const reports: string[] = []
  const props = {
    days: week(),
    onSelect: (key: string) => reports.push(key),
    onNextWeek: () => reports.push('next'),
    onPreviousWeek: () => reports.push('previous'),
    ...overrides,
  }
  const { rerender } = render(<WeekStrip {...props} />)
  const strip = screen.getByRole('group')
  // jsdom does no layout, so the width is set by hand: at 360 px a slow swipe commits beyond 22%,
  // or 79.2 px.
  strip.getBoundingClientRect = () => new DOMRect(0, 0, 360, 80)
  // jsdom lacks pointer capture, which the strip requests once a drag turns horizontal.
  strip.setPointerCapture = () => {}
  const day = screen.getByRole('button', { name: 'day-3' })
  return {
    reports,
    day,
    // Reads the pixel part of the inline transform; the -100% before it has no px and is passed
    // over.
    offset: () => Number(/(-?[\d.]+)px/.exec(strip.firstElementChild!.getAttribute('style')!)![1]),
    redraw: (days = props.days) => rerender(<WeekStrip {...props} days={days} />),
    // The time passes between press and move, so it sets the speed: 40 px in 80 ms is 0.5 px/ms,
    // above the 0.45 that counts as a flick.
    drag(clientX: number, clientY = 0, ms = 1000, button = 0) {
      fireEvent.pointerDown(day, { pointerId: 1, clientX: 0, clientY: 0, button })
      vi.advanceTimersByTime(ms)
      fireEvent.pointerMove(day, { pointerId: 1, clientX, clientY })
    },
    // Carries no position, so the outcome rests on the distance kept from the last move.
    lift: () => fireEvent.pointerUp(day, { pointerId: 1 }),
  }
}

/**
 * Must match the strip's slide time of 260 ms, after which the week callback runs.
 */
const finishSlide = () => act(() => vi.advanceTimersByTime(260))

test.each([
  ['7 px is a tap', 7, 7, 1000, ['day-3']],
  ['as far down as sideways is no swipe', 8, 8, 1, ['day-3']],
  ['a slow 79 px slides back', 79, 3, 1000, []],
  ['a slow 80 px to the right brings the next week', 80, 3, 1000, ['next']],
  ['a flick to the left brings the previous week', -40, 0, 80, ['previous']],
])('%s', (_, right, down, ms, expected) => {
  // The click after lifting is part of the check: a tap lets it through as a selection, whereas a
  // sideways drag swallows it, even one that slides back.
  const { drag, lift, day, reports } = setUp()
  drag(right, down, ms)
  lift()
  fireEvent.click(day, { detail: 1 })
  finishSlide()
  expect(reports).toEqual(expected)
})

test('after a committed swipe it waits on the neighbour page until a new list arrives', () => {
  const { drag, lift, offset, redraw, reports } = setUp()
  drag(100)
  lift()
  expect(reports).toEqual([])
  finishSlide()

  // Passes the same array again, so the strip stays locked one full width away and ignores the
  // next drag.
  redraw()
  drag(-100)
  lift()
  finishSlide()
  expect([offset(), reports]).toEqual([360, ['next']])

  redraw(week())
  expect(offset()).toBe(0)
  drag(-100)
  lift()
  finishSlide()
  expect(reports).toEqual(['next', 'previous'])
})

test('a side without a week resists and slides back; the right mouse button drags nothing', () => {
  const { drag, lift, offset } = setUp({ onNextWeek: undefined })
  drag(200)
  // With no next week only a quarter of the travel shows: 200 px becomes 50.
  expect(offset()).toBe(50)
  lift()
  finishSlide()
  expect(offset()).toBe(0)
  drag(-200, 0, 1000, 2)
  expect(offset()).toBe(0)
})

test('with reduced motion the week changes on release', () => {
  vi.stubGlobal('matchMedia', () => ({ matches: true }))
  const { drag, lift, reports } = setUp()
  drag(100)
  lift()
  // No finishSlide is needed: without animation the callback runs within the release.
  expect(reports).toEqual(['next'])
})

test('a cancelled pointer is judged by its last move, and the keyboard works afterwards', () => {
  const { drag, day, reports } = setUp()
  drag(20)
  // Were the cancel event's -300 read, the previous week would come; the last move of 20 px slides
  // back instead.
  fireEvent.pointerCancel(day, { pointerId: 1, clientX: -300 })
  finishSlide()
  // Detail 0 marks a keyboard click, which must select even though the drag left click swallowing
  // armed.
  fireEvent.click(day, { detail: 0 })
  expect(reports).toEqual(['day-3'])
})
