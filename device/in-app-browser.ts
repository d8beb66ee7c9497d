// The browsers built into social apps can neither install the panel nor show its notifications.

import type { InAppBrowser } from './detect-in-app-browser'

export const IN_APP_COPY = {
  open: 'باز کردن در مرورگر',
  copy: 'کپی لینک',
  copied: 'لینک کپی شد',
  copyFailed: 'کپی نشد',
  manual: 'از منوی «⋯» بالای صفحه، باز کردن در مرورگر را بزنید.',
}

const IN_APP_LABELS = {
  instagram: 'مرورگر اینستاگرام',
  facebook: 'مرورگر فیس‌بوک',
  threads: 'مرورگر تردز',
} satisfies Record<InAppBrowser['app'], string>

const IOS_SCHEMES = { instagram: 'instagram', threads: 'barcelona', facebook: null }
const LEAVE_PATIENCE_MS = 1800

export const inAppBlockedLine = ({ app }: InAppBrowser) => `نصب اپ و اعلان نوبت در ${IN_APP_LABELS[app]} کار نمی‌کند.`

/** The link that opens `url` in the device's own browser, where the app knows one. */
export function externalBrowserLink({ app, os }: InAppBrowser, url: string): string | null {
  try {
    const { protocol, host, pathname, search } = new URL(url)
    if (protocol !== 'https:') return null
    if (os === 'android') return `intent://${host}${pathname}${search}#Intent;scheme=https;end`
    const scheme = IOS_SCHEMES[app]
    return scheme && `${scheme}://extbrowser/?url=${encodeURIComponent(url)}`
  } catch {
    return null
  }
}

/** Tells whether the user got out. No app says so: a page that is still visible a moment later has not been left. */
export async function leaveInAppBrowser(inApp: InAppBrowser, url = window.location.href): Promise<boolean> {
  const link = externalBrowserLink(inApp, url)
  if (!link) return false
  window.location.assign(link)
  await new Promise((resolve) => setTimeout(resolve, LEAVE_PATIENCE_MS))
  return document.visibilityState === 'hidden'
}
