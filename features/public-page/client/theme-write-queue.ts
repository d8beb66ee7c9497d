/** The last write of each workspace that has any under way. It outlives the editor, whose last save does too. */
const lastWrites = new Map<string, Promise<unknown>>()

/** Starts the task when the ones before it have settled, however they ended. */
export function queueThemeWrite<Result>(workspaceId: string, task: () => Promise<Result>) {
  const result = (lastWrites.get(workspaceId) ?? Promise.resolve()).then(task)
  const settled: Promise<unknown> = result
    .catch(() => {})
    .then(() => lastWrites.get(workspaceId) === settled && lastWrites.delete(workspaceId))
  lastWrites.set(workspaceId, settled)
  return result
}

/** For a read of the look: one that overtook a write would show the old look, and the next edit would save that. */
export async function themeWritesSettled(workspaceId: string) {
  while (lastWrites.has(workspaceId)) await lastWrites.get(workspaceId)
}
