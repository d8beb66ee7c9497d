import type { MouseEvent } from 'react'

/**
 * For a button that takes the place of the one just pressed, or slides under the pointer after it: the second half of
 * a double click would set off something that nobody asked for.
 */
export const onFirstClick =
  (act: () => unknown) =>
  ({ detail }: MouseEvent) => {
    if (detail < 2) act()
  }
