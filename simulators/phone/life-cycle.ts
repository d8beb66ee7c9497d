import type * as Real from '@/device/native-plugins'
import type { Answers } from './answers'
import { emit } from './events'

let isAway = false

export const isAppAway = () => isAway

function setAway(away: boolean) {
  isAway = away
  document.dispatchEvent(new Event('visibilitychange', { bubbles: true }))
}

/** While `work` runs the clock reads `agoMs` earlier, so that a long absence takes nobody's time. */
function backdated(agoMs: number, work: () => void) {
  const RealDate = Date
  const now = () => RealDate.now() - agoMs
  globalThis.Date = new Proxy(RealDate, { get: (real, name) => (name === 'now' ? now : Reflect.get(real, name)) })
  try {
    work()
  } finally {
    globalThis.Date = RealDate
  }
}

/** Sends the app to the background, as if that had happened `agoMs` ago. */
export function leaveApp(agoMs = 0) {
  backdated(agoMs, () => emit('App.pause'))
  setAway(true)
}

export function returnToApp() {
  setAway(false)
  emit('App.resume')
}

export function pressBack() {
  const { navigation } = window as { navigation?: { canGoBack: boolean } }
  emit('App.backButton', { canGoBack: navigation?.canGoBack ?? history.length > 1 })
}

export const App = {
  minimizeApp: () => leaveApp(),
} satisfies Answers<Pick<typeof Real.AppLifeCycle, 'minimizeApp'>>

/** The page counts as hidden while the app is away, whatever the browser's tab does. */
export function installVisibility() {
  const isHidden = () => isAway || Reflect.get(Document.prototype, 'hidden', document)
  Object.defineProperties(document, {
    hidden: { get: isHidden },
    visibilityState: { get: () => (isHidden() ? 'hidden' : 'visible') },
  })
}
