import { cn } from '@/kit/foundation/cn'
import { SPLASH_VIEW_BOX } from './brand-drawings'
import { Logo } from './logo'

/** The full mark in cream with wide margins, for the splash's ink ground. */
export function SplashLogo({ className }: { className?: string }) {
  return (
    <Logo
      data-slot="splash-logo"
      type="full"
      variant="light"
      viewBox={SPLASH_VIEW_BOX}
      className={cn('aspect-[1024/432] w-full', className)}
    />
  )
}
