import { useLayoutEffect } from 'react'
import { readJalaliDateTime } from '@/core/dates/wire'
import { useQuery } from '@/core/router'
import { setSelectedDate } from '../loading/day-navigation'
import { rewriteQuery } from './calendar-address'

const WIRE_DAY = /^\d{4}-\d{2}-\d{2}$/

/** Shows the day that the address names, before the first paint, and takes it out of the address. */
export function useDateLink() {
  const date = useQuery().get('date')
  useLayoutEffect(() => {
    if (!date || !WIRE_DAY.test(date) || !readJalaliDateTime(date)) return
    setSelectedDate(date)
    rewriteQuery({ date: null })
  }, [date])
}
