import { useMemo, useState } from 'react'
import { useToday } from '@/core/use-today'
import { formatClock, formatDayLabel, parseAgentDate } from '../../model/message-time'

/** Each time is read once: hundreds of Jalali dates are too slow to read again for every new message. */
function createDayReader() {
  const known = new Map<string, { date: Date; dateKey: string } | null>()
  return (time = '') => {
    if (!known.has(time)) {
      const date = parseAgentDate(time)
      known.set(time, date && { date, dateKey: date.toDateString() })
    }
    return known.get(time)
  }
}

/** For each message time, the separator that stands before it, if any. A lone message gets none. */
export function useDaySeparators(times: readonly (string | undefined)[]) {
  const [readDay] = useState(createDayReader)
  // The labels say "today" and "yesterday".
  const today = useToday()
  return useMemo(() => {
    let lastKey = ''
    return times.map((time) => {
      const read = times.length > 1 && readDay(time)
      if (!read || read.dateKey === lastKey) return null
      lastKey = read.dateKey
      const day = formatDayLabel(read.date)
      return { id: `day-${day}`, label: `${day} ${formatClock(read.date)}` }
    })
  }, [times.length, times.join(), today])
}
