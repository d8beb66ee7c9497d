export type PhoneKind = 'iphone' | 'samsung' | 'android'

interface Browser extends Pick<Navigator, 'userAgent' | 'maxTouchPoints'> {
  userAgentData?: { getHighEntropyValues(hints: string[]): Promise<{ model?: string }> }
}

/** Newer Android browsers leave the model out of the user agent and tell it only when asked. */
async function modelOf({ userAgentData }: Browser) {
  try {
    return (await userAgentData?.getHighEntropyValues(['model']))?.model ?? ''
  } catch {
    return ''
  }
}

/** Null on a computer. */
export async function detectPhoneKind(browser: Browser = navigator): Promise<PhoneKind | null> {
  const { userAgent, maxTouchPoints } = browser
  // An iPad calls itself a Mac.
  if (/iphone|ipad|ipod/i.test(userAgent) || (/macintosh/i.test(userAgent) && maxTouchPoints > 1)) return 'iphone'
  if (!/android/i.test(userAgent)) return null
  const isSamsung = /\b(?:SM|GT)-[a-z\d]|\bSC-\d|samsung/i.test(`${await modelOf(browser)} ${userAgent}`)
  return isSamsung ? 'samsung' : 'android'
}
