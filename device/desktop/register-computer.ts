import { appApi } from '../app-api'
import { loadDesktopInfo } from '../desktop-bridge'

/** Tells the server of this computer, unless the account has changed before the shell has described it. */
export async function registerComputer(isSameAccount: () => boolean) {
  const info = await loadDesktopInfo()
  if (!info || !isSameAccount()) return
  const { os, installationId, versionCode, versionName, osVersion } = info
  await appApi.upsertDevice({
    platform: os,
    installationId,
    appVersionCode: versionCode,
    appVersionName: versionName,
    channel: 'direct',
    osVersion,
    deviceModel: `${os === 'macos' ? 'macOS' : 'Windows'} ${osVersion}`,
  })
}
