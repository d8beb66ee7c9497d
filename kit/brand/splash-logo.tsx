import { cn } from '@/kit/foundation/cn'
import { Logo } from './logo'

/** The full mark in cream with wide margins, for the splash's ink ground. */
export function SplashLogo({ className }: { className?: string }) {
  return (
    <Logo
      data-slot="splash-logo"
      type="full"
      variant="light"
      viewBox="0 0 1024 432.36"
      className={cn('aspect-[1024/432] w-full', className)}
    />
  )
}
