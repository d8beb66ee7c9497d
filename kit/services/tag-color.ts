import type { CSSProperties } from 'react'

/** Hands a service's colour to an element's own classes as `--tag`. */
export function withTagColor(color?: string | null, style?: CSSProperties) {
  return { '--tag': color || 'var(--color-line-control)', ...style } as CSSProperties
}
