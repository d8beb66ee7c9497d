/*
 * Works out how the panel can be installed on this device and carries the installation out.
 * `readFacts` gathers the shared install state, the stored mark and the device, and
 * `installFlowOf` turns them into one flow for the screen. `install` reads the state afresh when
 * the user asks and then leaves an in-app browser, opens an app page, shows the browser's prompt
 * or opens the guide. Changes are announced as a window event, on which each mounted hook reads
 * its facts again.
 */
import { useCallback, useEffect, useState } from 'react'
import { STANDALONE_DISPLAY } from '@/core/app-info'
import { ANDROID_APP_URL, DESKTOP_APP_URL } from '@/core/build-flags'
import { logger } from '@/core/logger'
import { useMediaQuery } from '@/kit/foundation/breakpoints'
import { leaveInAppBrowser } from './in-app-browser'
import { type AppPages, type InstallFacts, installFlowOf } from './install/install-flow'
import {
  announceInstallChange,
  INSTALL_EVENT,
  type InstallPrompt,
  installState,
  isMarkedInstalled,
  isRelatedAppInstalled,
  lookForRelatedApp,
  recordInstall,
  runsInstalled,
  setInstalledMark,
} from './install/install-state'
import { readInstallDevice } from './install-device'
import { INSTALL_GUIDE_EVENT } from './install-guide-event'
import { openExternal } from './open-external'

export type { InstallFlow } from './install/install-flow'
export type InstallOutcome = 'installed' | 'manual' | 'unavailable' | 'accepted' | 'dismissed'

const APP_PAGES: AppPages = { android: ANDROID_APP_URL, desktop: DESKTOP_APP_URL }

function readFacts(): InstallFacts {
  return {
    installed: runsInstalled() || isRelatedAppInstalled(),
    markedInstalled: isMarkedInstalled(),
    nativePrompt: installState().prompt !== null,
    device: readInstallDevice(),
  }
}

/** A browser offers to install only what is not installed, so a prompt beside the mark means the app was removed. */
function correctMark({ installed, markedInstalled, nativePrompt }: InstallFacts) {
  // The mark follows what the browser shows: running installed sets it, and a waiting prompt
  // without an installation takes it away. With neither sign it stays as it is.
  if (installed && !markedInstalled) setInstalledMark(true)
  if (!installed && nativePrompt && markedInstalled) setInstalledMark(false)
}

/** The user says that they have installed the panel by hand. */
export function markPwaInstalled() {
  // Only the first confirmation is recorded; a second one finds the mark set.
  if (!isMarkedInstalled()) recordInstall('manual')
  setInstalledMark(true)
  announceInstallChange()
}

/**
 * The prompt is taken out of the shared state before the first wait, so a second click cannot find
 * it again. All three outcomes use it up, which is why the change is announced in `finally`, even
 * after a refusal.
 */
async function showPrompt(prompt: InstallPrompt): Promise<InstallOutcome> {
  // A prompt can be shown once.
  installState().prompt = null
  try {
    await prompt.prompt()
    if ((await prompt.userChoice).outcome !== 'accepted') return 'dismissed'
    installState().installed = true
    setInstalledMark(true)
    recordInstall('prompt')
    return 'accepted'
  } catch (error) {
    logger.error(error)
    return 'unavailable'
  } finally {
    announceInstallChange()
  }
}

/**
 * The order of the cases matters: an in-app browser is left before an app page or a prompt is
 * tried, and the guide comes last. With `manualGuide` false no guide opens, but the outcome
 * returned is the same.
 */
async function install(manualGuide: boolean): Promise<InstallOutcome> {
  const { prompt } = installState()
  const device = readInstallDevice()
  const openGuide = () => manualGuide && window.dispatchEvent(new Event(INSTALL_GUIDE_EVENT))
  // Whoever asks to install again is helped again, whatever the mark says.
  const facts = { installed: runsInstalled(), markedInstalled: false, nativePrompt: prompt !== null, device }
  const flow = installFlowOf(facts, APP_PAGES)

  if (flow === 'installed') return 'installed'
  if (device.inApp) {
    // The guide is the fallback for when the in-app browser could not be left.
    if (!(await leaveInAppBrowser(device.inApp))) openGuide()
    return 'manual'
  }
  if (flow === 'android-app' || flow === 'desktop-app') {
    await openExternal(flow === 'android-app' ? APP_PAGES.android : APP_PAGES.desktop)
    return 'manual'
  }
  if (prompt) return showPrompt(prompt)
  openGuide()
  // Only an iOS browser counts as `manual` here; elsewhere no way to install was found.
  return device.iosBrowser ? 'manual' : 'unavailable'
}

/** How the panel can be installed on this device. `manualGuide: false` is for a screen that shows the steps itself. */
export function usePwaInstall({ manualGuide = true } = {}) {
  const [facts, setFacts] = useState(readFacts)
  const isStandalone = useMediaQuery(STANDALONE_DISPLAY)

  useEffect(() => {
    const listening = new AbortController()
    const { signal } = listening
    const refresh = () => {
      // The correction may change the mark, so the facts are read a second time for the state.
      correctMark(readFacts())
      setFacts(readFacts())
    }
    window.addEventListener(INSTALL_EVENT, refresh, { signal })
    document.addEventListener('visibilitychange', () => document.hidden || refresh(), { signal })
    // The lookup ends later than the first refresh, so a related app that it finds needs a refresh
    // of its own.
    lookForRelatedApp().then(() => isRelatedAppInstalled() && refresh())
    refresh()
    // Ends both listeners at once. The effect runs again when the display mode changes, as on a
    // move into the installed window.
    return () => listening.abort()
  }, [isStandalone])

  const promptInstall = useCallback(() => install(manualGuide), [manualGuide])
  // Unlike in `install`, the stored mark counts here, so the screen can show a flow that a click
  // does not follow.
  const installFlow = installFlowOf(facts, APP_PAGES)
  return {
    installFlow,
    isInstallable: installFlow === 'native-prompt',
    isInstalled: installFlow === 'installed',
    supportsNativePrompt: facts.nativePrompt,
    device: facts.device,
    promptInstall,
    markInstalled: markPwaInstalled,
  }
}
