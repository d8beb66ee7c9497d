/*
 * Pairs a tone with its text, for a dot or pill.
 */
import type { StatusTone } from '@/kit/marks/status-tone'

export interface StatusMark {
  tone: StatusTone
  label: string
}
