import { readInstant } from '@/core/dates/tehran'

const LONGEST_WAIT_MS = 2000
const CONTINUED_WITHIN_MS = 30 * 60_000
const SETUP_TITLE = 'راه‌اندازی مجموعه'

async function recentSessionId(workspaceId: string) {
  // Pages with chips carry nothing else of the assistant.
  const [{ agentApi }, copy] = await Promise.all([import('./vorli-api'), import('./vorli-copy')])
  const [newest] = (await agentApi.listSessions(workspaceId))
    .flatMap(({ id, title, updatedAt }) => {
      const at = readInstant(updatedAt)
      return id && at !== null ? { id, title: title?.trim(), age: Date.now() - at } : []
    })
    .sort((a, b) => a.age - b.age)
  if (!newest || newest.age < 0 || newest.age >= CONTINUED_WITHIN_MS) return null

  const { id, title } = newest
  const setupTexts = [
    copy.VORLI_SETUP_STARTER,
    copy.VORLI_CONTINUE_SETUP_LABEL,
    copy.VORLI_SETUP_READ_ONLY_PROMPT,
    SETUP_TITLE,
  ]
  // A title is the first message, perhaps cut short.
  return title && setupTexts.some((text) => text.startsWith(title) || title.startsWith(text)) ? null : id
}

/** The conversation that a tapped suggestion goes on with: a fresh one, unless it is about the setup. Never fails. */
export function findChipSessionId(workspaceId: string | null | undefined): Promise<string | null> {
  if (!workspaceId) return Promise.resolve(null)
  return new Promise((resolve) => {
    const timer = setTimeout(() => resolve(null), LONGEST_WAIT_MS)
    recentSessionId(workspaceId)
      .then(resolve, () => resolve(null))
      .finally(() => clearTimeout(timer))
  })
}
