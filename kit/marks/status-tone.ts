/**
 * Turns status words into a small set of tones and gives each tone its soft colours. Appointments
 * and everything else have a table each, searched by the same lookup, and a missing or unknown
 * word ends as neutral.
 */
export type StatusTone = 'success' | 'warning' | 'info' | 'neutral' | 'danger' | 'brand'

/** Each tone as text on its own tint. */
export const SOFT_TONE_CLASSES = {
  success: 'bg-success-soft text-success',
  warning: 'bg-warning-soft text-warning',
  info: 'bg-info-soft text-info',
  neutral: 'bg-neutral-soft text-neutral',
  danger: 'bg-danger-soft text-danger',
  brand: 'bg-brand-soft text-brand-ink',
} satisfies Record<StatusTone, string>

type WordsByTone = [StatusTone, string[]][]

const APPOINTMENT_WORDS: WordsByTone = [
  ['warning', ['pending']],
  ['success', ['booked', 'confirmed']],
  ['info', ['in_progress', 'in-progress']],
  ['neutral', ['completed', 'done', 'draft']],
  ['danger', ['cancelled', 'canceled', 'no_show']],
]

/**
 * Entries must be in lower case, because `statusTone` lowers the word before it looks.
 */
const GENERAL_WORDS: WordsByTone = [
  [
    'success',
    [
      'paid',
      'completed',
      'confirmed',
      'booked',
      'active',
      'approved',
      'succeeded',
      'success',
      'sent',
      'delivered',
      'resolved',
      'verified',
    ],
  ],
  ['warning', ['pending', 'waiting', 'awaiting_payment', 'awaiting_review', 'unpaid', 'open', 'needs_review']],
  ['info', ['scheduled', 'in_progress', 'processing', 'running', 'sending']],
  ['danger', ['cancelled', 'canceled', 'rejected', 'failed', 'expired', 'no_show']],
  ['neutral', ['refunded', 'void', 'voided', 'closed', 'draft', 'archived', 'inactive', 'paused']],
]

/**
 * The first row holding the word wins, so the same word in a later row would not be reached.
 */
function toneOf(table: WordsByTone, word: string) {
  return table.find(([, words]) => words.includes(word))?.[0] ?? 'neutral'
}

/** A finished appointment is grey, unlike other finished things, so that the day's remaining work stands out. */
export function appointmentStatusTone(status?: string | null): StatusTone {
  return toneOf(APPOINTMENT_WORDS, status ?? '')
}

export function statusTone(status?: string | null, overrides: Partial<Record<string, StatusTone>> = {}): StatusTone {
  const word = (status ?? '').toLowerCase()
  // Only own keys count: a plain index with 'constructor' would find the inherited function.
  // Override keys must be in lower case, as 'OPEN' is looked up as 'open'.
  return (Object.hasOwn(overrides, word) && overrides[word]) || toneOf(GENERAL_WORDS, word)
}
