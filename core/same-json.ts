/** Whether two values are one object or have the same JSON text. What has no JSON text counts as different. */
export function sameJson(one: unknown, other: unknown): boolean {
  try {
    return one === other || JSON.stringify(one) === JSON.stringify(other)
  } catch {
    return false
  }
}
