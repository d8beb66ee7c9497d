import { getAppInfo } from '@/core/app-info'

/** The phone app and its device in one line, for reports to the platform's team. Undefined outside the phone app. */
export function appVersionLine(): string | undefined {
  const info = getAppInfo()
  if (!info) return undefined
  return [
    `android ${info.versionName} (${info.versionCode})`,
    info.channel,
    info.bundleVersion || info.builtinBundleId,
    info.deviceModel,
    `Android ${info.osVersion}`,
  ].join(' · ')
}
