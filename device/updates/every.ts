/** Runs `work` at an interval until the signal ends it. */
export function every(ms: number, signal: AbortSignal, work: () => unknown) {
  const timer = setInterval(work, ms)
  signal.addEventListener('abort', () => clearInterval(timer))
}
