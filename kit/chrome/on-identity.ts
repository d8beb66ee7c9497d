/** The dark theme on the identity colour, where its cream is too faint and its grey for a pressed button too heavy. */
export const ON_IDENTITY_CLASSES =
  'dark bg-identity [--color-ink:var(--color-on-identity)] [--color-line-control:rgb(255_255_255/0.55)] [--color-sunken:rgb(0_0_0/0.16)]'
