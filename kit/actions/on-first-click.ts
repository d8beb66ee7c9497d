import type { MouseEvent } from 'react'

/**
 * For a button that takes the place of the one just pressed, or slides under the pointer after it: the second half of
 * a double click would set off something that nobody asked for. A submit button needs no `act`.
 */
export const onFirstClick = (act?: () => unknown) => (click: MouseEvent) => {
  if (click.detail > 1) click.preventDefault()
  else act?.()
}
