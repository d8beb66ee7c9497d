import type { StatusTone } from '@/kit/marks/status-tone'

/** The colour word of an order stage or of a deposit status. */
export type ToneWord = 'amber' | 'green' | 'blue' | 'red' | 'gray'

const STATUS_TONES: Record<ToneWord, StatusTone> = {
  amber: 'warning',
  green: 'success',
  blue: 'info',
  red: 'danger',
  gray: 'neutral',
}

export const toneToStatus = (tone: ToneWord | undefined): StatusTone => STATUS_TONES[tone ?? 'gray']
