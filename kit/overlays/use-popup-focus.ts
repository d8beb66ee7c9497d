import { type Ref, useMemo, useRef } from 'react'
import { mergeRefs } from '@/kit/foundation/merge-refs'

/** An opening sheet takes the focus itself: on its first field, a phone's keyboard would jump up. */
export function usePopupFocus(callerRef: Ref<HTMLDivElement> | undefined, ownRef?: Ref<HTMLDivElement>) {
  const popup = useRef<HTMLDivElement>(null)
  const ref = useMemo(() => mergeRefs(popup, callerRef, ownRef), [callerRef, ownRef])
  return { ref, initialFocus: popup }
}
