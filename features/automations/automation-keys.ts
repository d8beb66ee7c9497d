import { mutate, type SWRConfiguration } from 'swr'

export const automationsSummaryKey = (workspaceId: string) => ['automations-summary', workspaceId] as const

export const quietAutomationsKey = (workspaceId: string) => ['automations-quiet', workspaceId] as const

/** Of the reads that screens outside the automations make. */
export const QUIET_READ_OPTIONS = {
  revalidateIfStale: true,
  revalidateOnFocus: true,
  dedupingInterval: 30_000,
} satisfies SWRConfiguration

/** The client calls this after every write, so that other screens do not tell of a message that was switched off. */
export function invalidateQuietAutomations(workspaceId: string) {
  void mutate(quietAutomationsKey(workspaceId))
}
