/*
 * Draws no element of its own: the props given to `Slot` are merged into its only child, which is
 * cloned with them and with one ref serving both sides.
 */
import { Children, cloneElement, type HTMLAttributes, isValidElement, type Ref, useMemo } from 'react'
import { mergeRefs } from './merge-refs'

export interface AsChildProps {
  /** Draw no element of its own, and hand look and behaviour to the single child. */
  asChild?: boolean
}

type ElementProps = HTMLAttributes<HTMLElement> & { ref?: Ref<HTMLElement> } & Record<string, unknown>

function mergeProps(own: ElementProps, child: ElementProps): ElementProps {
  const merged = { ...own, ...child }
  for (const [name, handler] of Object.entries(own)) {
    if (!/^on[A-Z]/.test(name) || typeof handler !== 'function') continue
    const childHandler = child[name]
    // The spread above let the child's handler win, so both are chained here. The child's runs
    // first and its result is returned; the own one runs even after `preventDefault`.
    merged[name] = (...args: unknown[]) => {
      const result = typeof childHandler === 'function' ? childHandler(...args) : undefined
      handler(...args)
      return result
    }
  }
  if (own.className) merged.className = [own.className, child.className].filter(Boolean).join(' ')
  if (own.style) merged.style = { ...own.style, ...child.style }
  return merged
}

/** The root of a component with `asChild`: `const Root = asChild ? Slot : 'button'`. */
export function Slot<T extends HTMLElement>({ children, ref, ...props }: HTMLAttributes<T> & { ref?: Ref<T> }) {
  const child = isValidElement<ElementProps>(children) ? children : null
  const childRef = child?.props.ref
  // Memoised because React detaches and reattaches a ref whose identity changes between renders.
  const sharedRef = useMemo(() => (ref ? mergeRefs(ref as Ref<HTMLElement>, childRef) : childRef), [ref, childRef])

  // Empty entries count too: `{flag && <b />}` beside a link throws even while `flag` is false.
  if (Children.count(children) > 1) throw new Error('asChild takes exactly one child element')
  return child && cloneElement(child, { ...mergeProps(props as ElementProps, child.props), ref: sharedRef })
}
