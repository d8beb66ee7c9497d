import { createListeners } from '@/core/listeners'

/** Tells the workspace's id once a visit has a new time. A move is taken back from a toast, over an open calendar. */
export const appointmentMoves = createListeners<string>()
