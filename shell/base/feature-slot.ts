import type { ComponentType } from 'react'
import { lazyPart } from '@/core/lazy-part'

/**
 * A place in a screen that another feature fills, loaded when it is first drawn.
 * Without `load` the place stays empty: its feature does not exist in this panel yet.
 */
export function createSlot<Props extends object = object>(
  load?: () => Promise<ComponentType<Props>>,
): ComponentType<Props> {
  return load ? lazyPart(load) : () => null
}
