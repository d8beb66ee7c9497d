import { CircleAlert, CircleCheck, Info, TriangleAlert } from 'lucide-react'
import { type CSSProperties, useEffect } from 'react'
import { createPortal } from 'react-dom'
import { Toaster as Sonner, type ToasterProps, toast, useSonner } from 'sonner'
import { globalToastId } from '@/core/toast'
import { useBottomBarHeight } from '@/kit/chrome/bottom-bars'
import { useBreakpoint } from '@/kit/foundation/breakpoints'
import { cn } from '@/kit/foundation/cn'
import { useTheme } from '@/kit/foundation/theme-provider'
import { useAnySheetOpen } from '@/kit/overlays/open-sheets'
import { Spinner } from './spinner'

const TOAST_COPY = {
  region: 'اعلان‌ها',
  close: 'بستن',
  closeLabel: 'بستن اعلان',
}

const MOST_VISIBLE = 2

const AT_THE_EDGE = '16px'
const ABOVE_BOTTOM_NAVIGATION = 'calc(4.5rem + env(safe-area-inset-bottom, 0px))'
// Still measured from below: given another position, Sonner would show and announce its toasts anew.
const ABOVE_BOTTOM_SHEET = 'calc(100% - env(safe-area-inset-top, 0px) - 1.25rem - var(--front-toast-height))'

/** How far above the bottom edge toasts must stand to cover no button. */
function useClearance() {
  const breakpoint = useBreakpoint()
  const isSheetOpen = useAnySheetOpen()
  const barHeight = useBottomBarHeight()
  if (isSheetOpen) return breakpoint === 'compact' ? ABOVE_BOTTOM_SHEET : AT_THE_EDGE
  const hasBottomNavigation = breakpoint === 'compact' || breakpoint === 'medium'
  return `max(${hasBottomNavigation ? ABOVE_BOTTOM_NAVIGATION : AT_THE_EDGE}, ${barHeight}px + 0.75rem)`
}

const HOST_STYLE = {
  fontFamily: 'inherit',
  '--normal-bg': 'var(--color-ink)',
  '--normal-text': 'var(--color-on-ink)',
  '--normal-border': 'transparent',
  '--border-radius': 'var(--radius)',
} as CSSProperties

const ICONS = {
  success: <CircleCheck aria-hidden />,
  info: <Info aria-hidden />,
  warning: <TriangleAlert aria-hidden />,
  error: <CircleAlert aria-hidden />,
  loading: <Spinner aria-hidden />,
  close: <span className="font-medium font-sans text-sm">{TOAST_COPY.close}</span>,
}

// Sonner's stylesheet lies outside the layers, so only important utilities outrank it.
const TOAST_CLASSES = {
  toast:
    'cn-toast min-h-14 flex-nowrap gap-2! border-0! py-2.5! shadow-overlay! focus-visible:outline-2! focus-visible:outline-solid! data-[expanded=false]:overflow-hidden',
  icon: 'large-text:size-auto!',
  title: 'font-sans text-sm!',
  description: 'font-sans text-caption! font-normal! text-inherit!',
  actionButton: 'ms-auto! rounded-full!',
  cancelButton: 'shrink-0 rounded-full!',
  closeButton:
    'static! order-last h-11! w-auto! shrink-0 transform-none! border-0! bg-transparent! px-2! text-inherit!',
}

/**
 * One error text shows once, whoever toasts it: the global handler, a screen, or the same screen after a second tap.
 * The newest stays, except that the global handler's gives way to a screen's, which may say more.
 */
function useSingleErrors() {
  const { toasts } = useSonner()
  useEffect(() => {
    const errors = toasts.filter(({ type }) => type === 'error')
    for (const { id, title, description, action } of errors) {
      if (typeof title !== 'string' || action) continue
      const isGlobal = id === globalToastId(title)
      // Sonner lists the newest first.
      const twin = errors.find(
        (other) =>
          other.title === title && other.id !== globalToastId(title) && (isGlobal || other.description === description),
      )
      if (twin && twin.id !== id) toast.dismiss(id)
    }
  }, [toasts])
}

export function ToastHost({
  visibleToasts = MOST_VISIBLE,
  className,
  style,
  icons,
  toastOptions,
  ...props
}: ToasterProps) {
  const { theme } = useTheme()
  const bottom = useClearance()
  useSingleErrors()
  // Outside the app's root, which an open sheet hides from screen readers.
  return createPortal(
    <Sonner
      theme={theme}
      expand={false}
      gap={14}
      position="bottom-center"
      offset={{ top: AT_THE_EDGE, left: AT_THE_EDGE, right: AT_THE_EDGE, bottom }}
      mobileOffset={{ bottom }}
      customAriaLabel={TOAST_COPY.region}
      {...props}
      dir="rtl"
      visibleToasts={Math.min(visibleToasts, MOST_VISIBLE)}
      className={cn('toaster', className)}
      style={{ ...HOST_STYLE, ...style }}
      icons={{ ...ICONS, ...icons }}
      toastOptions={{
        closeButtonAriaLabel: TOAST_COPY.closeLabel,
        ...toastOptions,
        classNames: { ...TOAST_CLASSES, ...toastOptions?.classNames },
      }}
    />,
    document.body,
  )
}
