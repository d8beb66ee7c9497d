// What the browser has said about installing the panel, and what this device remembers of it.
import { isDesktopApp, isNativeApp, isStandaloneDisplay } from '@/core/app-info'
import { localStore } from '@/core/local-store'
import { readInstallDevice } from '../install-device'

export interface InstallPrompt extends Event {
  prompt(): Promise<unknown>
  userChoice: Promise<{ outcome: 'accepted' | 'dismissed' }>
}

interface InstallState {
  prompt: InstallPrompt | null
  installed: boolean
}

declare global {
  interface Window {
    /** Shared with the head script `install-capture.js`. */
    __vorlaInstall?: InstallState
    dataLayer?: unknown[]
  }
  interface Navigator {
    getInstalledRelatedApps?(): Promise<{ platform: string }[]>
  }
}

export const INSTALL_EVENT = 'vorla:install'
const MARK_KEY = 'pwa-installed'
const MARKED_AT_KEY = 'pwa-installed-timestamp'

let relatedAppsLookup: Promise<void> | undefined
let hasRelatedApp = false

export const announceInstallChange = () => void window.dispatchEvent(new Event(INSTALL_EVENT))

/** In a document without the head script, the capture starts here. */
export function installState(): InstallState {
  if (window.__vorlaInstall) return window.__vorlaInstall
  const state: InstallState = { prompt: null, installed: false }
  const change = (next: Partial<InstallState>) => {
    Object.assign(state, next)
    announceInstallChange()
  }
  window.addEventListener('beforeinstallprompt', (event) => {
    event.preventDefault()
    change({ prompt: event as InstallPrompt })
  })
  window.addEventListener('appinstalled', () => change({ prompt: null, installed: true }))
  window.__vorlaInstall = state
  return state
}

export const runsInstalled = () => isNativeApp() || isDesktopApp() || isStandaloneDisplay() || installState().installed

/** Known once `lookForRelatedApp` has resolved: the web app is installed, though this tab is an ordinary one. */
export const isRelatedAppInstalled = () => hasRelatedApp

export function lookForRelatedApp() {
  relatedAppsLookup ??= (async () => {
    const apps = await navigator.getInstalledRelatedApps?.()
    hasRelatedApp = apps?.some(({ platform }) => platform === 'webapp') ?? false
  })().catch(() => {})
  return relatedAppsLookup
}

export const isMarkedInstalled = () => localStore.get(MARK_KEY) === 'true'

export function setInstalledMark(marked: boolean) {
  localStore.set(MARK_KEY, marked ? 'true' : null)
  localStore.set(MARKED_AT_KEY, marked ? String(Date.now()) : null)
}

export function recordInstall(method: 'prompt' | 'manual') {
  const { desktop, ios, android } = readInstallDevice()
  const os = desktop ?? ((ios && 'ios') || (android && 'android') || 'other')
  try {
    window.dataLayer ??= []
    window.dataLayer.push({ event: 'pwa_installed', platform: desktop ? 'desktop' : 'mobile', os, method })
  } catch {
    // The tag manager replaces `push` with code of its own.
  }
}
