/** The features of a description that is written as {"one","another"}. */
export function parsePlanFeatures(description: string | null | undefined): string[] {
  const inside = /^\{(.*)\}$/s.exec(description?.trim() ?? '')?.[1] ?? ''
  return [...inside.matchAll(/"([^"]*)"/g)].flatMap(([, feature]) => (feature ? [feature] : []))
}
