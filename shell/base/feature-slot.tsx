import { type ComponentType, lazy, Suspense } from 'react'

/**
 * A place in a screen that another feature fills, loaded when it is first drawn.
 * Without `load` the place stays empty: its feature does not exist in this panel yet.
 */
export function createSlot<Props extends object = object>(
  load?: () => Promise<ComponentType<Props>>,
): ComponentType<Props> {
  if (!load) return () => null
  const Content = lazy(async () => ({ default: await load() }))
  return (props) => (
    <Suspense>
      <Content {...props} />
    </Suspense>
  )
}
