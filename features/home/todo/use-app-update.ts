/*
 * Looks once, after the first render, for a newer version of the app the page runs in. The phone
 * and the desktop are asked in different ways, but both answers become one AppUpdate, or null when
 * there is nothing to offer.
 */
import { useEffect, useState } from 'react'
import { isDesktopApp, isNativeApp, loadAppInfo } from '@/core/app-info'
import type { AppVersionCheck } from '@/device/app-records'
import type { UpdateSource } from '@/device/update-policy'

export type AppUpdate = { version: string | null } & (
  | { kind: 'desktop' }
  | { kind: 'android'; source: UpdateSource; check: AppVersionCheck }
)

async function findPhoneUpdate(): Promise<AppUpdate | null> {
  const info = await loadAppInfo()
  if (!info) return null
  // Imported only once the app info is known, so this hook does not load it in a browser.
  const { checkAppVersion, updateSourceOf } = await import('@/device/update-policy')
  const check = await checkAppVersion(info)
  if (check.update === 'none') return null
  // A blank version name becomes null, which the row words without a number. The check is kept
  // because finding the place to update from needs it later.
  return { kind: 'android', source: updateSourceOf(info), version: check.latest?.versionName?.trim() || null, check }
}

async function findDesktopUpdate(): Promise<AppUpdate | null> {
  const { desktopInvoke } = await import('@/device/desktop-bridge')
  const { available, version } = await desktopInvoke('check_update')
  // Anything but a plain true counts as no update.
  return available === true ? { kind: 'desktop', version: version?.trim() || null } : null
}

/** A newer phone or desktop app. A browser has none, and a failed check counts as none. */
export function useAppUpdate() {
  const [update, setUpdate] = useState<AppUpdate | null>(null)
  useEffect(() => {
    if (isNativeApp()) findPhoneUpdate().then(setUpdate, () => {})
    else if (isDesktopApp()) findDesktopUpdate().then(setUpdate, () => {})
  }, [])
  return update
}
