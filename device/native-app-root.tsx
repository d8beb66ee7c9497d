import { type ReactNode, useEffect, useState } from 'react'
import { isNativeApp } from '@/core/app-info'
import { IS_APP_BUILD } from '@/core/build-flags'
import { logger } from '@/core/logger'

let boot: Promise<void> | undefined

/** Once per document. A failed boot counts as finished: the panel is more use half set up than not at all. */
function bootOnce() {
  boot ??= import('./phone/boot-phone-app')
    .then(({ bootPhoneApp }) => bootPhoneApp())
    .catch((cause) => logger.error(new Error('[platform] app boot failed', { cause })))
  return boot
}

/** In the phone shell, holds the page back until the tokens have come out of secure storage. */
export function NativeAppRoot({ children }: { children: ReactNode }) {
  const [isBooting, setBooting] = useState(() => IS_APP_BUILD && isNativeApp())

  useEffect(() => {
    if (isBooting) bootOnce().then(() => setBooting(false))
  }, [isBooting])

  return isBooting ? <div aria-busy className="min-h-safe-screen bg-canvas" /> : children
}
