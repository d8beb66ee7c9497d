/**
 * Routes of the rules page and the note page below it.
 */
export const BOOKING_RULES_PATH = '/settings/booking-rules/'
export const POLICY_NOTE_PATH = '/settings/booking-rules/note/'
