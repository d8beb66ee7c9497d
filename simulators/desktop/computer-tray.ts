/*
 * Draws the tray from which a person works the simulated computer by hand. Its controls go through
 * `computerControls` or `device.change`, and `draw` builds the sections afresh from the current
 * state. Changes to the device or the network trigger a redraw, so the tray keeps no copy of its
 * own.
 */
import { isFlightModeOn } from '../shared/flight-mode'
import { createTray } from '../shared/tray'
import { button, card, field, note, picture, section, toggle } from '../shared/tray-parts'
import { computerControls } from './computer-controls'
import { computer, device } from './computer-state'

const { change } = device

/**
 * Raises only the last number, as a number: `1.4.2` gives `1.4.3`, and `1.4.9` gives `1.4.10`.
 */
const nextVersion = () => computer.versionName.replace(/\d+$/, (patch) => String(Number(patch) + 1))

const desk = () =>
  section(
    'At the desk',
    field('Call', '+98 912 111 0001', computerControls.call),
    field('Open link', 'vorla-kesh://open/customers', computerControls.openLink),
    button('Withheld call', () => computerControls.call('')),
    toggle('Network cut', isFlightModeOn(), computerControls.setNetworkCut),
    toggle('Printer on', computer.isPrinterOn, (isPrinterOn) => change({ isPrinterOn })),
    toggle('An update waits', computer.update !== null, (waits) => change({ update: waits ? nextVersion() : null })),
  )

/**
 * A card passes its position in the list, which `clickNotification` looks up in the same array, so
 * the order here must stay that of the state.
 */
const notifications = () =>
  section(
    'Notifications',
    ...computer.notifications.map(({ title, body, chime }, index) =>
      card(chime ? `${title} ♪` : title, body, () => computerControls.clickNotification(index)),
    ),
    computer.notifications.length === 0 && note('None yet. Try: npm run control -- book-online'),
  )

function draw() {
  const { receipt, versionName, badge } = computer
  return [
    desk(),
    notifications(),
    receipt &&
      section(
        'Printer',
        note(`${receipt.printer}: ${receipt.width} × ${receipt.height} dots, ${receipt.bytes} bytes`),
        picture('The printed receipt', receipt.picture),
      ),
    section('The app', note(`Version ${versionName}, badge ${badge}`)),
  ]
}

export function createComputerTray() {
  const tray = createTray({ title: () => (computer.badge > 0 ? `Desktop ● ${computer.badge}` : 'Desktop'), draw })
  device.watch(tray.redraw)
  // The network toggle reads `isFlightModeOn()` rather than the computer's state, so it needs
  // these events to stay current.
  for (const event of ['online', 'offline']) window.addEventListener(event, tray.redraw)
  return tray
}
