/*
 * Draws the tray from which a person works the simulated phone. Each drawing reads the current
 * state afresh. A control either calls `phoneControls` or patches the state through `change`, and
 * a saved change calls the watchers, which redraws the tray. Being away and flight mode are not
 * part of that state, so window events announce them instead.
 */
import { isFlightModeOn } from '../shared/flight-mode'
import { createTray } from '../shared/tray'
import { button, card, choice, field, note, section, toggle } from '../shared/tray-parts'
import { isAppAway } from './life-cycle'
import { phoneControls } from './phone-controls'
import { device, phone } from './phone-state'
import { widgetCards } from './widget-cards'

const MINUTE_MS = 60_000
const SAMPLE_PUSH = { title: 'ورلا', body: 'یک اعلان آزمایشی', url: '/orders' }
const SAMPLE_CRASH = 'java.lang.IllegalStateException: simulated crash\n  at MainActivity.onResume'
const { change } = device

/**
 * The crash button reloads only after `change` has settled, because the log must be on the disk
 * for the reloaded page to find it. The away buttons backdate the departure instead of waiting: 15
 * minutes is passed as 900,000 ms.
 */
const hands = () =>
  section(
    'In the hand',
    toggle('Flight mode', isFlightModeOn(), phoneControls.setFlightMode),
    button('Back', phoneControls.pressBack),
    isAppAway()
      ? button('Return to the app', phoneControls.returnToApp)
      : button('Leave the app', () => phoneControls.leaveApp()),
    button('Away 1 min', () => phoneControls.beAway(MINUTE_MS)),
    button('Away 15 min', () => phoneControls.beAway(15 * MINUTE_MS)),
    button('Share a contact', () => phoneControls.shareContacts(1)),
    button('Share three', () => phoneControls.shareContacts(3)),
    button('Push', () => phoneControls.showNotification(SAMPLE_PUSH)),
    button('Crash', () => change({ crashLog: SAMPLE_CRASH }).then(() => location.reload())),
    field('Open link', `${location.origin}/customers`, phoneControls.openLink),
  )

/**
 * 'Allow when asked' decides only permission questions still open: with notifications already
 * 'denied', switching it on changes nothing until that choice is put back to 'default'.
 */
const settings = () =>
  section(
    'Phone settings',
    choice('Fingerprint', ['accepted', 'refused', 'not set up'], phone.fingerprint, (fingerprint) =>
      change({ fingerprint }),
    ),
    choice('Notifications', ['default', 'granted', 'denied'], phone.pushPermission, (pushPermission) =>
      change({ pushPermission }),
    ),
    choice('Contacts', ['prompt', 'granted', 'denied'], phone.contactsPermission, (contactsPermission) =>
      change({ contactsPermission }),
    ),
    toggle('Allow when asked', phone.allowsWhenAsked, (allowsWhenAsked) => change({ allowsWhenAsked })),
    toggle('Push service', phone.hasPushService, (hasPushService) => change({ hasPushService })),
  )

/**
 * The index given to `tapNotification` is the position in the list as drawn, newest first.
 */
const draw = () => [
  hands(),
  phone.notifications.length > 0 &&
    section(
      'Notifications',
      ...phone.notifications.map(({ title, body }, index) =>
        card(title, body, () => phoneControls.tapNotification(index)),
      ),
    ),
  (phone.pinnedWidgets.length > 0 || phone.showsWorkday) && section('Widgets', ...widgetCards()),
  settings(),
  section(
    'The app',
    note(`Version code ${phone.versionCode}, bundle ${phone.bundle.current}`),
    phone.bundle.pending && note(`Staged: ${phone.bundle.pending}`),
    note(`Text size ${phone.textSize}, system bars ${phone.systemBars.toLowerCase()}`),
    phone.openedOutside && note(`Opened ${phone.openedOutside}`),
  ),
]

/**
 * Away in flight mode with three notifications gives "Away ✈ ● 3"; parts that do not apply are
 * false and filtered out.
 */
function title() {
  const count = phone.notifications.length
  return [isAppAway() ? 'Away' : 'Phone', isFlightModeOn() && '✈', count > 0 && `● ${count}`].filter(Boolean).join(' ')
}

export function createPhoneTray() {
  const tray = createTray({ title, draw })
  device.watch(tray.redraw)
  // `setAway` dispatches its event on the document, and only because that event bubbles does it
  // reach the window here.
  for (const event of ['online', 'offline', 'visibilitychange']) window.addEventListener(event, tray.redraw)
  return tray
}
