/*
 * Checks which rows a save would change, create or remove, given what was loaded, what the server
 * holds now and what the form shows. Small text notations stand for rows and edits, and plans are
 * written back in a similar one. The last three tests call one planner more than once, because it
 * remembers what earlier plans touched and wrote.
 */
import { expect, test } from 'vitest'
import type { WorkingHoursRange } from '../working-hours'
import { type DayDraft, draftOf } from './day-draft'
import { createDayPlanner } from './day-saver'

/** "a09-13" is an open row, "-a09-13" a closed one. */
const rowsOf = (text: string) =>
  text.split(' ').flatMap((part) => {
    // A part that doesn't match, such as the empty text, leaves id undefined and yields no row.
    const [, off, id, start, end] = /^(-?)([a-z])(\d\d)-(\d\d)$/.exec(part) ?? []
    return id ? ({ id, startTime: `${start}:00:00`, endTime: `${end}:00:00`, isActive: !off } as WorkingHoursRange) : []
  })

const hours = (time = '') => time.slice(0, 2)

/** Edits by position: "0=09-12" changes, "0=" removes, "+14-18" adds, "closed" and "open" turn the day. */
function edited(draft: DayDraft, edits: string): DayDraft {
  const ranges = [...draft.ranges]
  let { open } = draft
  for (const edit of edits.split(' ').filter(Boolean)) {
    // Takes the two digits before a dash and the two after: "0=09-12" gives 09:00 and 12:00. "0="
    // gives none, so both times are empty and go unused.
    const [startTime = '', endTime = ''] = (edit.match(/\d\d(?=-)|(?<=-)\d\d/g) ?? []).map((hour) => `${hour}:00`)
    // Edits apply from left to right, so a position counts in the list as earlier edits have left
    // it.
    const at = Number(edit[0])
    if (edit === 'open' || edit === 'closed') open = edit === 'open'
    else if (edit.startsWith('+')) ranges.push({ key: edit, startTime, endTime })
    else if (edit.endsWith('=')) ranges.splice(at, 1)
    else ranges[at] = { ...(ranges[at] as DayDraft['ranges'][0]), startTime, endTime }
  }
  return { open, ranges }
}

// Where both people moved one end, the form moved only the end of a to 12, so the start is taken
// from the stored 10, giving 10-12. Where the ends would cross, the same merge gives 12-11, which
// is out of order, so the form's own 09-11 is written instead.
test.each([
  ['nothing was changed', 'a09-13', 'a09-12 b14-18', '', ''],
  ['a colleague has changed another range', 'a09-12 b14-18', 'a09-13 b14-18', '1=14-20', 'b=14-20'],
  ['each of two people has moved one end', 'a09-13', 'a10-13', '0=09-12', 'a=10-12'],
  ['the two ends would cross, so the form holds', 'a09-13', 'a12-13', '0=09-11', 'a=09-11'],
  ['a colleague has added a range', 'a09-13', 'a09-13 b16-18', '0=10-13', 'a=10-13'],
  ['the two overlap, so the form holds', 'a09-13', 'a09-13 b12-18', '0=09-14', 'a=09-14 -b'],
  ['a colleague has moved a range to where the form adds one', 'a09-13', 'a14-18', '+14-18', 'a=09-13 +14-18'],
  ['a colleague has closed the day', 'a09-13', '-a09-13', '0=10-13', 'a=10-13'],
  ['a range was removed, another added', 'a09-13 b16-18', 'a09-13 b16-18', '0= +10-12', '+10-12 -a'],
  ['a closed day is opened', '-a09-13', '-a09-13', 'open', 'a=09-13'],
  ['each of two people has removed a range', 'a09-13 b14-18', 'b14-18', '1=', '+09-13 -b'],
  ['the day is closed', 'a09-13', 'a09-13 b14-18', 'closed', 'a=off b=off'],
  ['a row is gone that was to be changed', 'a09-13 b14-18', 'b14-18', '0=09-12', '+09-12'],
])('what is written when %s', (_, loaded, stored, edits, expected) => {
  // The edits build on the loaded rows, as in the form, while the plan compares them with the
  // stored ones.
  const plan = createDayPlanner(rowsOf(loaded))(rowsOf(stored), edited(draftOf(rowsOf(loaded)), edits))
  // Updates, creations, removals: the order in which the saver carries them out.
  const written = [
    ...plan.updates.map(({ id, patch }) =>
      patch.isActive ? `${id}=${hours(patch.startTime)}-${hours(patch.endTime)}` : `${id}=off`,
    ),
    ...plan.creations.map(({ startTime, endTime }) => `+${hours(startTime)}-${hours(endTime)}`),
    ...plan.removals.map(({ id }) => `-${id}`),
  ]
  expect(written.join(' ')).toBe(expected)
})

test('a day that was closed only in part is opened as a whole', () => {
  const rows = rowsOf('a09-13 b14-18')
  const plan = createDayPlanner(rows)
  const draft = draftOf(rows)
  // Called only for what the planner remembers: closing marks both ends of both rows as touched.
  // Without that, a would look like a row the colleague had closed, and opening would leave it
  // closed.
  plan(rows, { ...draft, open: false })
  // The stored rows are those of a closing that broke off after a. Row b is active with the right
  // times, so only a is updated.
  expect(plan(rowsOf('-a09-13 b14-18'), draft)).toMatchObject({ updates: [{ id: 'a' }], creations: [], removals: [] })
})

test('a range that was written anew, since its row had gone, stays at the next try', () => {
  const loaded = rowsOf('a16-20')
  const plan = createDayPlanner(loaded)
  const draft = edited(draftOf(loaded), '+10-14')
  // Row a is gone and 10-14 overlaps the stored 12-16, so the form's two ranges are both written.
  expect(plan(rowsOf('b12-16'), draft).creations).toHaveLength(2)
  // The same draft object must be passed again, because the planner recognizes written ranges by
  // reference. The range that still carries id a is matched to c by its times; if it were not
  // remembered, c would be removed as a leftover.
  expect(plan(rowsOf('c16-20 d10-14'), draft)).toEqual({ updates: [], creations: [], removals: [] })
})

test('a range whose answer was lost is taken over, or removed once it has been changed', () => {
  const plan = createDayPlanner([])
  const draft = draftOf([])
  // A draft without rows is closed and holds the usual 09:00 to 17:00, so it has to be opened for
  // a creation.
  expect(plan([], { ...draft, open: true }).creations).toHaveLength(1)
  const stored = rowsOf('x09-17')
  const none = { updates: [], creations: [], removals: [] }
  expect(plan(stored, { ...draft, open: true })).toEqual(none)
  const changed = edited({ ...draft, open: true }, '0=09-13')
  // No stored row has the times 09-13, so a new one is created. Row x has the times of a range
  // this planner wrote earlier, so it counts as the form's own and is removed.
  expect(plan(stored, changed)).toMatchObject({ creations: [{ endTime: '13:00' }], removals: [{ id: 'x' }] })
})
