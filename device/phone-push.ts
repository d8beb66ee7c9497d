import { type AppInfo, getAppInfo, isNativeApp } from '@/core/app-info'
import { localStore } from '@/core/local-store'
import { appApi } from './app-api'
import type { DeviceRecord } from './app-records'

const REGISTERED_KEY = 'vorla-app-push-registered'

const loadPlugins = () => import('./native-plugins')

const recordOf = (info: AppInfo, fcmToken: string | null): DeviceRecord => ({
  installationId: info.installationId,
  fcmToken,
  appVersionCode: info.versionCode,
  appVersionName: info.versionName,
  bundleVersion: info.bundleVersion,
  channel: info.channel,
})

/** Rejects when the plugin fails, as it does outside the phone app. */
export async function getNativePushStatus() {
  const { VorlaPush } = await loadPlugins()
  return VorlaPush.getStatus()
}

export async function requestNativePushPermission() {
  const { VorlaPush } = await loadPlugins()
  return (await VorlaPush.requestPermission()).permission
}

export const isAppPushRegistered = () => localStore.get(REGISTERED_KEY) === '1'

/** Tells the server of this phone. True when a push token went with it; rejects when the plugin fails. */
export async function syncAppDevice(): Promise<boolean> {
  const info = getAppInfo()
  if (!isNativeApp() || !info) return false
  const { VorlaPush } = await loadPlugins()
  const { permission, fcmAvailable } = await VorlaPush.getStatus()
  const token = permission === 'granted' && fcmAvailable ? (await VorlaPush.register()).token : null

  const { installer, deviceModel, osVersion } = info
  try {
    await appApi.upsertDevice({ ...recordOf(info, token), installer, deviceModel, osVersion })
  } catch {
    return false
  }
  localStore.set(REGISTERED_KEY, token ? '1' : '0')
  return Boolean(token)
}

/** The server is told first: when that fails, the phone goes on receiving, and the answer is false. */
export async function disableAppPush(): Promise<boolean> {
  const info = getAppInfo()
  if (!info) return false
  try {
    await appApi.upsertDevice(recordOf(info, null))
    const { VorlaPush } = await loadPlugins()
    await VorlaPush.unregister()
    localStore.set(REGISTERED_KEY, '0')
    return true
  } catch {
    return false
  }
}
