// The plugins that only read and write the phone's own state.
import type * as Real from '@/device/native-plugins'
import type { Answers } from './answers'
import { BUILTIN_BUNDLE, phone } from './phone-state'

/**
 * Handlers change `phone` directly without saving it; `device.answer`, through which the bridge
 * runs them, saves once they have finished. The version name trails the code by one, so code 2
 * reads as 1.0.1.
 */
export const VorlaApp = {
  getInfo: () => ({
    versionCode: phone.versionCode,
    versionName: `1.0.${phone.versionCode - 1}`,
    channel: phone.channel,
    bundleVersion: phone.bundle.current,
    builtinBundleId: BUILTIN_BUNDLE,
    installationId: phone.installationId,
    installer: phone.installer,
    deviceModel: 'Simulator',
    osVersion: '14',
    manufacturer: phone.manufacturer,
    debug: true,
  }),
  openExternal({ url, packageName }) {
    // Only a request that names a package can be turned down, and it then leaves `openedOutside`
    // as it was.
    if (packageName && !phone.hasStoreApp) return { opened: false }
    phone.openedOutside = url
    return { opened: true }
  },
  openSettings({ target }) {
    phone.openedOutside = `settings:${target}`
    if (target === 'battery_request' && phone.allowsWhenAsked) phone.ignoresBatteryOptimization = true
  },
  getBatteryOptimization: () => ({ ignoring: phone.ignoresBatteryOptimization }),
  getTextZoom: () => ({ choice: phone.textSize }),
  setTextZoom({ choice }) {
    phone.textSize = choice
    return { choice }
  },
  getCrashLog: () => ({ log: phone.crashLog }),
  clearCrashLog() {
    phone.crashLog = null
  },
  contactsPermission: () => ({ permission: phone.contactsPermission }),
  requestContactsPermission() {
    // Only an open question is settled here. Once granted or denied, later requests return the
    // stored answer, whatever `allowsWhenAsked` says by then.
    if (phone.contactsPermission.startsWith('prompt')) {
      phone.contactsPermission = phone.allowsWhenAsked ? 'granted' : 'denied'
    }
    return { permission: phone.contactsPermission }
  },
  readContacts() {
    if (phone.contactsPermission !== 'granted') throw new Error('No permission to read contacts')
    return { vcard: phone.contacts.join('\r\n') }
  },
  // Needs no contacts permission, unlike `readContacts`, and hands over just the first card, or
  // null when the address book is empty.
  pickContact: () => ({ vcard: phone.contacts[0] ?? null }),
} satisfies Answers<typeof Real.VorlaApp>

export const VorlaBiometric = {
  isAvailable: () =>
    phone.fingerprint === 'not set up' ? { available: false, reason: 'none_enrolled' } : { available: true },
  // Both 'refused' and 'not set up' end as a plain false rather than an error.
  authenticate: () => ({ success: phone.fingerprint === 'accepted' }),
} satisfies Answers<typeof Real.VorlaBiometric>

export const VorlaWidgets = {
  update(widgets) {
    phone.widgets = widgets
  },
  getWorkday: () => ({ enabled: phone.showsWorkday }),
  setWorkday({ enabled }) {
    phone.showsWorkday = enabled
    return { enabled }
  },
  pin({ kind }) {
    // The answer below says only that the request was made, so it is true even when nothing gets
    // pinned. A kind already pinned is not added again.
    if (phone.allowsWhenAsked && !phone.pinnedWidgets.includes(kind)) phone.pinnedWidgets.push(kind)
    return { requested: true }
  },
} satisfies Answers<typeof Real.VorlaWidgets>

export const StatusBar = {
  setStyle({ style }) {
    phone.systemBars = style
  },
} satisfies Answers<Pick<typeof Real.SystemBars, 'setStyle'>>
