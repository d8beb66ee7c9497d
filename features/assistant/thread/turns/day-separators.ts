import { formatClock, formatDayLabel, parseAgentDate } from '../../agent-time'

/** For each message time, the separator that stands before it, if any. A lone message gets none. */
export function daySeparators(times: readonly (string | undefined)[]) {
  let lastDay = ''
  return times.map((time) => {
    const date = times.length > 1 ? parseAgentDate(time) : null
    const day = date && formatDayLabel(date)
    if (!date || !day || day === lastDay) return null
    lastDay = day
    return { id: `day-${day}`, label: `${day} ${formatClock(date)}` }
  })
}
