/**
 * Options of `useSWR` for what customers, colleagues and other devices change: the cached answer is shown at once, and read
 * again behind it whenever a screen shows it anew, unless it has been read within the last `restMs`.
 */
export const readAgainWhenShown = (restMs = 60_000) => ({ revalidateIfStale: true, dedupingInterval: restMs })

/** Also whenever the user comes back to the window. */
export const readAgainOnReturn = (restMs?: number) => ({ ...readAgainWhenShown(restMs), revalidateOnFocus: true })
