/** "2026.12.11.0930-1a2b3c4": when a web bundle was built, in UTC, and from which commit. */
export function bundleIdOf(builtAt: Date, commit: string) {
  const [day = '', time = ''] = builtAt.toISOString().split('T')
  return `${day.replaceAll('-', '.')}.${time.slice(0, 5).replace(':', '')}-${commit}`
}

/** "2026/12/11" */
export const bundleDayOf = (bundleId: string) => bundleId.slice(0, 10).replaceAll('.', '/')
