/**
 * Tells from a user agent whether the page runs inside the browser of one of three apps. The
 * system is settled first, so without a known mobile one the answer is null whatever app is named.
 */
export interface InAppBrowser {
  app: 'instagram' | 'threads' | 'facebook'
  os: 'android' | 'ios'
}

export function mobileOsOf(userAgent: string): InAppBrowser['os'] | null {
  if (/android/i.test(userAgent)) return 'android'
  return /iPhone|iPad|iPod/.test(userAgent) ? 'ios' : null
}

export function detectInAppBrowser(userAgent: string): InAppBrowser | null {
  const os = mobileOsOf(userAgent)
  if (!os) return null
  // Threads goes by its code name, and may name Instagram as well.
  if (/\bBarcelona\b/.test(userAgent)) return { app: 'threads', os }
  if (/\bInstagram\b/.test(userAgent)) return { app: 'instagram', os }
  return /FBAN\/|FBAV\/|FB_IAB\//.test(userAgent) ? { app: 'facebook', os } : null
}
