import { createListeners } from '@/core/listeners'

/** Word from the server that a visit was booked or changed. The calendar's day is in no cache that could be told. */
export const visitsChangedElsewhere = createListeners()
