import { BRAND_CREAM, BRAND_INK } from '@/kit/brand/brand-drawings'
import { SplashLogo } from '@/kit/brand/splash-logo'
import { Spinner } from '@/kit/feedback/spinner'

/** The same in both themes, and laid out exactly like #first-splash of index.html, which it takes over from. */
export function SplashScreen() {
  return (
    <div
      data-slot="splash-screen"
      className="fixed inset-0 z-100 grid place-items-center px-6"
      style={{ background: BRAND_INK, color: BRAND_CREAM }}
    >
      <SplashLogo className="max-w-80" />
      <Spinner size="lg" className="absolute inset-x-0 bottom-10 mx-auto" />
    </div>
  )
}
