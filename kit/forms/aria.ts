/** For `aria-invalid` and its like: the attribute is left off while the condition does not hold. */
export const ariaTrue = (value: unknown) => (value ? 'true' : undefined)

export const ariaBoolean = (value: unknown) => (value ? 'true' : 'false')
