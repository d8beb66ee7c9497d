/** A press of one of these in the viewport counts as the user scrolling. */
export const SCROLL_KEYS = new Set(['ArrowDown', 'ArrowUp', 'End', 'Home', 'PageDown', 'PageUp', ' '])

export const SCROLL_UP_KEYS = new Set(['ArrowUp', 'PageUp', 'Home'])
