import { setFlightMode } from '../shared/flight-mode'
import { queryFile } from './database'
import { emit, emitWhenHeard, isHeard } from './events'
import { leaveApp, pressBack, returnToApp } from './life-cycle'
import { device, phone } from './phone-state'
import { showNotification, tapNotification } from './push-plugin'

/** What a hand does to the phone: the tray and the tests both go through these. */
export const phoneControls = {
  ...device.controls,
  setFlightMode,
  pressBack,
  leaveApp,
  returnToApp,
  /** Away and back in one go. */
  beAway(forMs: number) {
    leaveApp(forMs)
    returnToApp()
  },
  openLink: (url: string) => emitWhenHeard('App.appUrlOpen', { url }),
  /** Another app shares the first `count` contacts of the address book. */
  shareContacts: (count: number) =>
    emitWhenHeard('VorlaApp.contactShared', { vcard: phone.contacts.slice(0, count).join('\r\n') }),
  showNotification,
  tapNotification,
  /** Any plugin event, as "Plugin.event", and whether the panel listens to it yet. */
  emit,
  isHeard,
  sql: queryFile,
}
