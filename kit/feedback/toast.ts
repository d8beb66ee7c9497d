import type { CSSProperties } from 'react'
import { requestToaster } from '@/core/toast'

export { toast } from 'sonner'

// Whoever imports `toast` has loaded the notifier anyway, so its host may come too.
requestToaster()

/** The `actionButtonStyle` of a toast whose action the user is expected to tap. */
export const TOUCH_TOAST_ACTION_STYLE = {
  height: '2.75rem',
  paddingInline: '1rem',
  fontSize: '0.875rem',
  fontWeight: 600,
  borderRadius: '9999px',
} satisfies CSSProperties
