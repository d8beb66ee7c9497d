/*
 * Draws a decorative calendar page from constants: hour labels, a line for the present time and
 * sample visits in two columns. Times are decimal hours, and one scale turns them into offsets,
 * heights and ruled lines, which is why visits sit exactly on the rules. The picture is hidden
 * from assistive technology and appears only from the lg breakpoint up.
 */
import { toPersianDigits } from '@/core/digits'

/**
 * Zero point of the vertical scale. It has to equal the first entry of HOURS, or the labels no
 * longer start at the top rule.
 */
const FIRST_HOUR = 10
const HOURS = [10, 11, 12, 13, 14]
/**
 * Height of one hour in rem. The ruled area is 31 - 2.5 = 28.5rem high, so it holds 4.75 hours,
 * down to 14:45; a larger value or a later visit would be cut off by the page's hidden overflow.
 */
const HOUR_REM = 6
/**
 * A decimal hour, not 11:65: it means 11:39 and puts the line at (11.65 - 10) × 6 = 9.9rem, across
 * the haircut that starts at 11.5.
 */
const NOW = 11.65

const VISIT_LABELS = {
  colour: 'رنگ ریشه',
  nails: 'مانیکور',
  beard: 'اصلاح صورت',
  haircut: 'کوتاهی مو',
  skin: 'پاکسازی پوست',
}

/**
 * Visits in the same column must not overlap, because nothing here moves them apart. Labels serve
 * as React keys and so must differ. Column 1 starts at 4.25 + 9.625 = 13.875rem, which leaves
 * 0.625rem beside the 9rem wide cards of column 0.
 */
const VISITS = [
  { label: VISIT_LABELS.colour, colour: 'var(--color-svc-1)', column: 0, from: 10.25, to: 11.5 },
  { label: VISIT_LABELS.nails, colour: 'var(--color-svc-7)', column: 1, from: 10.5, to: 11.25 },
  { label: VISIT_LABELS.haircut, colour: 'var(--color-svc-9)', column: 1, from: 11.5, to: 12.5 },
  { label: VISIT_LABELS.beard, colour: 'var(--color-svc-4)', column: 0, from: 12, to: 12.75 },
  { label: VISIT_LABELS.skin, colour: 'var(--color-svc-10)', column: 1, from: 13, to: 14 },
]

const topOf = (hour: number) => `${(hour - FIRST_HOUR) * HOUR_REM}rem`
/**
 * 12.75 gives 12 and 0.75 × 60 = 45, so "12:45"; 13 gives "13:00". Minutes are not rounded, so
 * pass quarters or halves, which floating point holds exactly.
 */
const clock = (hour: number) => toPersianDigits(`${Math.floor(hour)}:${String((hour % 1) * 60).padStart(2, '0')}`)
/**
 * A 1px line repeated every `rem`. It is drawn for whole hours and again for quarters, every
 * 1.5rem; the hour rule comes first in the background list, so it lies on top where both fall
 * together.
 */
const rule = (colour: string, rem: number) =>
  `repeating-linear-gradient(var(${colour}) 0 1px, transparent 1px ${rem}rem)`

/** A page of the calendar on the desk, beside the form on wide screens. */
export function AppointmentBookArt() {
  return (
    <div aria-hidden className="sticky top-0 hidden h-dvh select-none p-4 ps-0 lg:block">
      <div className="relative grid size-full place-items-center overflow-hidden rounded-sheet bg-linear-135 from-calendar-deep to-calendar-deep-2">
        <div className="absolute -end-40 -top-56 size-160 rounded-full border-[6rem] border-white/4" />
        <div className="absolute -start-48 -bottom-64 size-144 rounded-full border-[6rem] border-white/4" />
        <div className="absolute h-124 w-96 rotate-4 rounded-card bg-paper/25" />
        <div className="relative h-124 w-96 -rotate-2 overflow-hidden rounded-card bg-paper shadow-overlay">
          <div
            className="absolute inset-x-0 top-10 bottom-0"
            style={{
              backgroundImage: `${rule('--color-paper-rule-strong', HOUR_REM)}, ${rule('--color-paper-rule', HOUR_REM / 4)}`,
            }}
          >
            <div className="absolute start-12 -top-10 bottom-0 w-[5px] border-paper-margin border-s border-e border-e-paper-margin/45" />
            {HOURS.map((hour) => (
              <b key={hour} className="absolute start-0 w-12 text-center text-body" style={{ top: topOf(hour) }}>
                {toPersianDigits(hour)}
              </b>
            ))}
            <div className="absolute start-12 end-0 h-0.5 bg-brand" style={{ top: topOf(NOW) }}>
              <div className="-ms-1 -mt-1.25 size-3 rounded-full bg-brand" />
            </div>
            {VISITS.map(({ label, colour, column, from, to }) => (
              <div
                key={label}
                className="absolute w-36 rounded-md border-s-4 px-2.5 py-1.5 ring-[1.5px] ring-paper"
                style={{
                  top: topOf(from),
                  height: `${(to - from) * HOUR_REM}rem`,
                  insetInlineStart: `${4.25 + column * 9.625}rem`,
                  borderColor: colour,
                  background: `color-mix(in oklch, ${colour} 22%, var(--color-surface))`,
                }}
              >
                <p className="font-bold text-caption">{label}</p>
                <p className="text-ink-2 text-micro">{`${clock(from)} – ${clock(to)}`}</p>
              </div>
            ))}
          </div>
        </div>
      </div>
    </div>
  )
}
