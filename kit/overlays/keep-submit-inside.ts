import type { SyntheticEvent } from 'react'

/** React hands events up through portals: a form in an overlay would also submit the form that the overlay was opened from. */
export const keepSubmitInside = (event: SyntheticEvent) => event.stopPropagation()
