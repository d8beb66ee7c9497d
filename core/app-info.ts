import { connected } from './connect-core'
import type { AppInfo } from './phone-plugins'

export type { AppInfo }

export type DesktopOs = 'windows' | 'macos'

export interface DesktopInfo {
  os: DesktopOs
  versionName: string
  versionCode: number
  installationId: string
  osVersion: string
}

/** What the two shells put on the window. Read directly, so that a browser never loads their libraries. */
interface ShellBridges {
  Capacitor?: { isNativePlatform?: () => boolean }
  __TAURI_INTERNALS__?: unknown
}

const bridges = () => window as ShellBridges

let appInfo: AppInfo | null = null
let appInfoRead: Promise<AppInfo | null> | null = null
let desktopFacts: DesktopInfo | null = null

export function isNativeApp(): boolean {
  return bridges().Capacitor?.isNativePlatform?.() === true
}

export function getAppInfo(): AppInfo | null {
  return appInfo
}

/** Asks the phone shell once; a failed read gives null and is tried again by the next call. */
export async function loadAppInfo(): Promise<AppInfo | null> {
  if (!isNativeApp()) return null
  if (appInfo) return appInfo
  appInfoRead ??= readAppInfo().finally(() => {
    appInfoRead = null
  })
  return appInfoRead
}

async function readAppInfo() {
  try {
    const { VorlaApp } = await connected().loadPhonePlugins()
    appInfo = await VorlaApp.getInfo()
    return appInfo
  } catch {
    return null
  }
}

export function desktopOs(): DesktopOs | null {
  const [, system] = /VorlaDesktop\/[\d.]+ \((windows|macos)\)/.exec(navigator.userAgent) ?? []
  return (system as DesktopOs | undefined) ?? null
}

export function isDesktopApp(): boolean {
  return desktopOs() !== null && Boolean(bridges().__TAURI_INTERNALS__)
}

export const STANDALONE_DISPLAY = '(display-mode: standalone)'

/** The page runs as an installed web app, without the browser's bars. */
export function isStandaloneDisplay(): boolean {
  try {
    return matchMedia(STANDALONE_DISPLAY).matches || ('standalone' in navigator && navigator.standalone === true)
  } catch {
    return false
  }
}

/** Null until the desktop bridge has asked the shell. */
export function desktopInfo(): DesktopInfo | null {
  return desktopFacts
}

export function setDesktopInfo(info: DesktopInfo | null) {
  desktopFacts = info
}
