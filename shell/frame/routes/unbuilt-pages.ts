/** Paths that open with their title and a notice, because their screens do not exist yet. */
export const UNBUILT_PAGES: readonly string[] = []
