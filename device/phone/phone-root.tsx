import { type ReactNode, useEffect, useState } from 'react'
import { BundleUpdateGate } from '../updates/bundle-update-gate'
import { confirmBundleReady } from '../updates/bundle-updater'
import { StoreUpdatePrompt } from '../updates/store-update-prompt'
import { BiometricGate } from './biometric-gate'
import { NativeListeners } from './native-listeners'
import { PushPermissionAsk } from './push-permission-ask'
import { reportNativeCrashOnce } from './report-native-crash'

/** What stands round every page in the phone app, from the end of the boot on. */
export function PhoneRoot({ children }: { children: ReactNode }) {
  const [isBundleConfirmed, setBundleConfirmed] = useState(false)

  useEffect(() => {
    confirmBundleReady().then(() => {
      setBundleConfirmed(true)
      reportNativeCrashOnce()
    })
  }, [])

  return (
    <>
      <NativeListeners />
      <BiometricGate>{children}</BiometricGate>
      <StoreUpdatePrompt />
      {/* The shell rolls back a bundle that was never confirmed, so no other may be applied before. */}
      {isBundleConfirmed && <BundleUpdateGate />}
      {isBundleConfirmed && <PushPermissionAsk />}
    </>
  )
}
