import { useEffect, useLayoutEffect, useRef } from 'react'

interface FieldOptions {
  draft: string
  autoFocus: boolean
  focusRequest?: number
}

/** The ref of a text field that is as tall as its text and takes the focus when asked. */
export function useComposerField({ draft, autoFocus, focusRequest }: FieldOptions) {
  const field = useRef<HTMLTextAreaElement>(null)

  useEffect(() => {
    if (!autoFocus) return
    const frame = requestAnimationFrame(() => field.current?.focus({ preventScroll: true }))
    return () => cancelAnimationFrame(frame)
  }, [autoFocus])

  useEffect(() => {
    if (!focusRequest) return
    const frame = requestAnimationFrame(() => {
      const { current } = field
      current?.focus({ preventScroll: true })
      current?.setSelectionRange(current.value.length, current.value.length)
      current?.scrollIntoView({ block: 'nearest' })
    })
    return () => cancelAnimationFrame(frame)
  }, [focusRequest])

  // Older web views do not size a field by its content.
  useLayoutEffect(() => {
    const { current } = field
    if (!current || CSS.supports('field-sizing', 'content')) return
    current.style.height = ''
    if (draft && current.scrollHeight > 0) current.style.height = `${current.scrollHeight}px`
  }, [draft])

  return field
}
