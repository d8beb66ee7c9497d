/** The box that text fields and the triggers of pickers share, with its focused and invalid looks. */
export const FIELD_BOX = [
  'w-full min-w-0 rounded-lg border border-line-field bg-surface text-base text-ink placeholder:text-ink-3',
  'transition-[color,border-color,box-shadow] focus-visible:field-focus',
  'aria-invalid:border-danger aria-invalid:ring-3 aria-invalid:ring-danger/20 aria-invalid:[--field-focus-color:var(--color-danger)]',
  'disabled:cursor-not-allowed disabled:opacity-50',
].join(' ')

/** Hit area, focus, invalid and disabled looks of a switch or a checkbox. */
export const SMALL_CONTROL = [
  'peer relative inline-flex shrink-0 items-center border',
  // Measured from inside the 1 px border: 12 px to each side, 8 px above and below.
  'after:absolute after:-inset-x-[13px] after:-inset-y-[9px]',
  'focus-visible:border-ring focus-visible:outline-hidden focus-visible:ring-3 focus-visible:ring-ink/30',
  'aria-invalid:border-danger aria-invalid:ring-3 aria-invalid:ring-danger/20',
  'dark:aria-invalid:border-danger/50 dark:aria-invalid:ring-danger/40',
  'disabled:cursor-not-allowed disabled:opacity-50',
].join(' ')

/** The raised list of a select or a combobox. */
export const OPTION_POPUP =
  'relative max-h-(--available-height) origin-(--transform-origin) overflow-hidden rounded-xl border border-line bg-surface text-ink shadow-overlay outline-none'

export const OPTION_POPUP_MOTION = [
  'transition-[opacity,scale,translate] duration-100',
  'data-ending-style:scale-95 data-ending-style:opacity-0 data-starting-style:scale-95 data-starting-style:opacity-0',
  'data-[side=bottom]:data-starting-style:-translate-y-2 data-[side=top]:data-starting-style:translate-y-2',
  'data-[side=left]:data-starting-style:translate-x-2 data-[side=right]:data-starting-style:-translate-x-2',
  'ltr:data-[side=inline-start]:data-starting-style:translate-x-2 ltr:data-[side=inline-end]:data-starting-style:-translate-x-2',
  'rtl:data-[side=inline-start]:data-starting-style:-translate-x-2 rtl:data-[side=inline-end]:data-starting-style:translate-x-2',
].join(' ')

export const OPTION = [
  'icons-4 relative flex min-h-11 w-full cursor-default select-none items-center gap-2 rounded-lg text-start text-body outline-none',
  'data-highlighted:bg-sunken data-disabled:pointer-events-none data-disabled:opacity-50',
].join(' ')

export const OPTION_GROUP_LABEL = 'px-3 pt-2 pb-1 text-start text-caption text-ink-2'

export const OPTION_SEPARATOR = '-mx-1 my-1 h-px bg-line'

/** Props of a Base UI part, with the plain class string that `cn` merges. */
export type WithClassName<Props> = Omit<Props, 'className'> & { className?: string }
