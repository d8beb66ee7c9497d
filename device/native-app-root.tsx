import { type ReactNode, useEffect, useState } from 'react'
import { isNativeApp } from '@/core/app-info'
import { IS_APP_BUILD } from '@/core/build-flags'
import { type Booted, bootOnce } from './phone/boot-once'

/** In the phone shell, holds the page back until the tokens have come out of secure storage. */
export function NativeAppRoot({ children }: { children: ReactNode }) {
  const [booted, setBooted] = useState<Booted | null>(() => (IS_APP_BUILD && isNativeApp() ? null : {}))

  useEffect(() => {
    if (!booted) bootOnce().then(setBooted)
  }, [booted])

  if (!booted) return <div aria-busy className="min-h-safe-screen bg-canvas" />
  return booted.PhoneRoot ? <booted.PhoneRoot>{children}</booted.PhoneRoot> : children
}
