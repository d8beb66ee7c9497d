import { loadAppInfo } from '@/core/app-info'
import { API_BASE_URL } from '@/core/build-flags'
import { useAuthStore } from '@/core/session/auth-store'
import { secureStorage } from '@/core/session/secure-storage'
import { tagErrorReports } from '@/core/telemetry/error-monitor'
import { VorlaAuth } from '../native-plugins'
import { bindDeviceKey } from './bind-device-key'

export async function bootPhoneApp() {
  const info = await loadAppInfo()
  tagErrorReports({
    platform: 'android',
    ...(info && { app_channel: info.channel, app_version: String(info.versionCode), app_bundle: info.bundleVersion }),
  })

  await VorlaAuth.configure({ apiBaseUrl: API_BASE_URL })
  const { accessToken, refreshToken } = await secureStorage.loadTokens()
  if (refreshToken) {
    // Not through the store's setters, which would write the tokens back to where they came from.
    useAuthStore.setState({ token: accessToken, refreshToken })
    bindDeviceKey()
  } else if (useAuthStore.getState().isAuthenticated) {
    useAuthStore.getState().logout()
  }

  // Not at a sign-in's first token: its end stores the pair as a new session, which makes the shell forget the binding.
  useAuthStore.subscribe((now, before) => {
    if (now.isAuthenticated && now.refreshToken && !(before.isAuthenticated && before.refreshToken)) bindDeviceKey()
  })
}
