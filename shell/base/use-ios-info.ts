/*
 * Reads the user agent and the display mode to tell whether the page runs on iOS, in Safari, or as
 * an installed app.
 */
import { STANDALONE_DISPLAY } from '@/core/app-info'
import { useMediaQuery } from '@/kit/foundation/breakpoints'

export function useIosInfo() {
  const standalone = useMediaQuery(STANDALONE_DISPLAY)
  const agent = navigator.userAgent.toLowerCase()
  return {
    isIOS: /iphone|ipad|ipod/.test(agent),
    isSafari: agent.includes('safari') && !/chrome|firefox|edge/.test(agent),
    isPWA: standalone || ('standalone' in navigator && navigator.standalone === true),
  }
}
