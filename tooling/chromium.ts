import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

const onPath = (...names: string[]) => {
  const folders = process.env.PATH?.split(delimiter) ?? []
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).find((path) => existsSync(path))
}

/** CHROMIUM_PATH, else the first one on PATH. */
export const findChromium = () => process.env.CHROMIUM_PATH ?? onPath('chromium', 'chromium-browser', 'google-chrome')

/** The same browser built without windows, tabs and extensions: a page costs it a third less of the processor. */
export const findHeadlessShell = () =>
  process.env.CHROMIUM_PATH ?? onPath('chromium-headless-shell', 'chrome-headless-shell')

const FEATURES_OFF = [
  // For every new profile Chromium draws its address bar's two popups ahead, which costs more than loading the panel.
  ...['WebUIOmniboxPopup', 'WebUIOmniboxAimPopup', 'WebUIOmniboxFullPopup'],
  // Only the last --disable-features counts, so those that Playwright switches off are named again.
  ...['AimEnabled', 'AvoidCorsURLLoaderRestartOnRedirect', 'AvoidUnnecessaryBeforeUnloadCheckSync', 'LensOverlay'],
  ...['DestroyProfileOnBrowserClose', 'HttpsFirstBalancedModeAutoEnable', 'HttpsUpgrades', 'MediaRouter'],
  ...['NetworkTimeServiceQuerying', 'OptimizationHints', 'PaintHolding', 'PreconnectToSearch'],
  ...['SuppressFullscreenFromUnfocusedView', 'ThirdPartyStoragePartitioning'],
]

export const chromiumOptions = (executablePath = findChromium()) => ({
  executablePath,
  args: ['--disable-quic', '--disable-gpu', `--disable-features=${FEATURES_OFF.join()}`],
})
