import type { CSSProperties } from 'react'
import { toast as notify } from 'sonner'
import { requestToaster } from '@/core/toast'

// Not a re-export: Vite would skip this file, and the call below with it.
export const toast = notify

// Whoever imports `toast` has loaded Sonner anyway, so its host may come too.
requestToaster()

/** The `actionButtonStyle` of a toast whose action the user is expected to tap. */
export const TOUCH_TOAST_ACTION_STYLE = {
  height: '2.75rem',
  paddingInline: '1rem',
  fontSize: '0.875rem',
  fontWeight: 600,
  borderRadius: '9999px',
} satisfies CSSProperties
