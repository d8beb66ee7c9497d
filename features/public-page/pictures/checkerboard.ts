/** The ground on which a picture's transparency shows. Light in both themes, as the logo was most likely drawn for. */
export const CHECKERBOARD =
  'bg-white bg-[repeating-conic-gradient(rgb(0_0_0/0.08)_0_25%,transparent_0_50%)] bg-size-[16px_16px]'
