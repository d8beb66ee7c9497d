// The calls of the phone shell that the core itself makes. `device/native-plugins.ts` declares all the others.

export interface AppInfo {
  versionCode: number
  versionName: string
  /** The store or distribution the app came from. */
  channel: string
  /** The version of the panel bundle that the app has loaded. */
  bundleVersion: string
  builtinBundleId: string
  installationId: string
  installer: string | null
  deviceModel: string
  osVersion: string
  manufacturer: string
  debug?: boolean
}

export interface TokenPair {
  accessToken: string | null
  refreshToken: string | null
}

export interface SecureTokenPlugin {
  getTokens(): Promise<TokenPair>
  setTokens(options: TokenPair & { newSession: boolean }): Promise<void>
  clearTokens(): Promise<void>
  getItem(options: { key: string }): Promise<{ value: string | null }>
  setItem(options: { key: string; value: string | null }): Promise<void>
  /** Rejects with `data: { status, code }` when the server answered. */
  refresh(options: { refreshToken: string }): Promise<Partial<TokenPair>>
}

export interface PhonePlugins {
  VorlaApp: { getInfo(): Promise<AppInfo> }
  VorlaAuth: SecureTokenPlugin
}
