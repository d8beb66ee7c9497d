import {
  DirectionProvider as BaseDirectionProvider,
  useDirection as useBaseDirection,
} from '@base-ui/react/direction-provider'
import type { ReactNode } from 'react'

export type Direction = 'rtl' | 'ltr'

/** Tells the controls below which way arrow keys and placement sides run. */
export function DirectionProvider({ dir = 'rtl', children }: { dir?: Direction; children?: ReactNode }) {
  return <BaseDirectionProvider direction={dir}>{children}</BaseDirectionProvider>
}

export function useDirection(dir?: Direction): Direction {
  const inherited = useBaseDirection()
  return dir ?? inherited
}
