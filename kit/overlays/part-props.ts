import { Children, type ComponentProps, type ElementType, type ReactElement, type ReactNode } from 'react'

/** The properties of a Base UI part, with a class name that `cn` can merge. */
export type PartProps<Part extends ElementType> = Omit<ComponentProps<Part>, 'className' | 'render'> & {
  className?: string
}

export type AsChildProps<Part extends ElementType> = PartProps<Part> & { asChild?: boolean }

/** The kit's `asChild` in Base UI's own words: it calls it `render` and merges alike. */
export function withAsChild<Props extends { asChild?: boolean; children?: ReactNode }>({
  asChild,
  children,
  ...props
}: Props) {
  return asChild ? { ...props, render: Children.only(children) as ReactElement } : { ...props, children }
}
