import { formatClock, formatDayLabel, parseAgentDate } from '../../agent-time'

/** For each message time, the separator that stands before it, if any. A lone message gets none. */
export function daySeparators(times: readonly (string | undefined)[]) {
  let lastDate = ''
  return times.map((time) => {
    const date = times.length > 1 ? parseAgentDate(time) : null
    if (!date || date.toDateString() === lastDate) return null
    lastDate = date.toDateString()
    const day = formatDayLabel(date)
    return { id: `day-${day}`, label: `${day} ${formatClock(date)}` }
  })
}
