import { HOME_COPY } from '../home-copy'

function partOfDay(hour: number) {
  if (hour < 5 || hour >= 20) return 'night'
  if (hour < 12) return 'morning'
  return hour < 17 ? 'noon' : 'evening'
}

/** By the clock of whoever is greeted, not the business's. */
export const greetingAt = (hour: number, firstName?: string | null) =>
  `${HOME_COPY.greetings[partOfDay(hour)]} ${firstName?.trim() ?? ''}`.trim()
