/**
 * The most JavaScript, in gzipped KB, that a first visit may fetch for a page. What is fetched ahead for other pages
 * is not counted. `e2e/frame/script-sizes.e2e.ts` holds these limits; the benchmark prints them.
 */
export const SCRIPT_LIMITS_KB = { signIn: 115, customerList: 165 }

/** Runs in the page before the panel: with the browser's data saver on, nothing is fetched ahead. */
export const DATA_SAVER =
  "Object.defineProperty(navigator, 'connection', { value: { saveData: true }, configurable: true })"
