/** Cards side by side that snap into place; on a phone they run on to the edges of the screen. */
export const SWIPE_ROW_CLASSES =
  'no-scrollbar flex snap-x snap-mandatory gap-3 overflow-x-auto max-md:-mx-4 max-md:scroll-px-4 max-md:px-4'
