import type { WorkingHoursBlockEvent } from './availability'

export const NEW_BLOCK_PATH = '/working-hours/blocks/new'

/** The server reads no single row by its id, so the address says among which member's rows of which day to look. */
export function editBlockPath({ workingHoursId, userId, workspaceId, date }: WorkingHoursBlockEvent): string {
  const query = new URLSearchParams({ userId, workspaceId, date })
  return `/working-hours/blocks/${encodeURIComponent(workingHoursId)}/edit?${query}`
}
