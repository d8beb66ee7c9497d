import type { CSSProperties } from 'react'
import { createPortal } from 'react-dom'
import { Toaster as Notifier, type ToasterProps } from 'sonner'
import { cn } from '@/kit/foundation/cn'
import { useTheme } from '@/kit/foundation/theme-provider'

const TOAST_COPY = {
  region: 'اعلان‌ها',
  close: 'بستن',
  closeLabel: 'بستن اعلان',
}

const MOST_VISIBLE = 2

const ABOVE_BOTTOM_BAR = { bottom: 'calc(4.5rem + env(safe-area-inset-bottom, 0px))' }

const HOST_STYLE = {
  fontFamily: 'inherit',
  '--normal-bg': 'var(--color-ink)',
  '--normal-text': 'var(--color-on-ink)',
  '--normal-border': 'transparent',
  '--border-radius': 'var(--radius)',
} as CSSProperties

// The notifier's stylesheet lies outside the layers, so only important utilities outrank it.
const TOAST_CLASSES = {
  toast:
    'cn-toast min-h-14 flex-nowrap gap-2! border-0! py-2.5! shadow-overlay! focus-visible:outline-2! focus-visible:outline-solid! data-[expanded=false]:overflow-hidden',
  title: 'font-sans text-sm!',
  description: 'font-sans text-caption! font-normal! text-inherit!',
  actionButton: 'ms-auto! rounded-full!',
  cancelButton: 'shrink-0 rounded-full!',
  closeButton:
    'static! order-last h-11! w-auto! shrink-0 transform-none! border-0! bg-transparent! px-2! text-inherit!',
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
  // Outside the app's root, which an open sheet hides from screen readers.
  return createPortal(
    <Notifier
      theme={theme}
      expand={false}
      gap={14}
      position="bottom-center"
      offset="16px"
      mobileOffset={ABOVE_BOTTOM_BAR}
      customAriaLabel={TOAST_COPY.region}
      {...props}
      dir="rtl"
      visibleToasts={Math.min(visibleToasts, MOST_VISIBLE)}
      className={cn('toaster', className)}
      style={{ ...HOST_STYLE, ...style }}
      icons={{ close: <span className="font-medium font-sans text-sm">{TOAST_COPY.close}</span>, ...icons }}
      toastOptions={{
        closeButtonAriaLabel: TOAST_COPY.closeLabel,
        ...toastOptions,
        classNames: { ...TOAST_CLASSES, ...toastOptions?.classNames },
      }}
    />,
    document.body,
  )
}
