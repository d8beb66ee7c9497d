import { isNativeApp } from '@/core/app-info'

/** Opens an address outside the panel and tells whether that worked. `packageName` names the Android app for it. */
export async function openExternal(url: string, { packageName }: { packageName?: string } = {}): Promise<boolean> {
  if (isNativeApp()) {
    return import('./native-plugins')
      .then(async ({ VorlaApp }) => (await VorlaApp.openExternal({ url, packageName })).opened)
      .catch(() => false)
  }
  if (/^https?:/i.test(url)) window.open(url, '_blank', 'noopener,noreferrer')
  else window.location.assign(url)
  return true
}
