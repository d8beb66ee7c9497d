import { useEffect, useRef } from 'react'

/** Focuses a field on entry and after every request: disabling it took the focus away. */
export function useFocusWhenEnabled(disabled: boolean) {
  const field = useRef<HTMLInputElement>(null)
  useEffect(() => {
    if (!disabled) field.current?.focus()
  }, [disabled])
  return field
}
