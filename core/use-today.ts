import { useSyncExternalStore } from 'react'
import { tehranToday } from './dates/tehran'
import { watchMidnight } from './use-now'

/**
 * The business's Jalali day. A page is drawn again at midnight by itself; this is for what `memo` or `useMemo` keeps
 * from that, and for what has to be done then.
 */
export const useToday = (): string => useSyncExternalStore(watchMidnight, tehranToday)
