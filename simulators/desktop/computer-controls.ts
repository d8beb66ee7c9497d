import { setFlightMode } from '../shared/flight-mode'
import { computer, device } from './computer-state'
import { emit, isHeard } from './events'

/** What happens around the computer: the tray and the tests both go through these. */
export const computerControls = {
  ...device.controls,
  setNetworkCut: setFlightMode,
  /** A phone program's link, which rings whatever source the settings name. An empty number is a withheld one. */
  call: (number: string) => emit('caller-id', { number, source: 'link' }),
  openLink: (url: string) => emit('deep-link', { url }),
  async clickNotification(index: number) {
    const clicked = computer.notifications[index]
    await device.change({ notifications: computer.notifications.filter((other) => other !== clicked) })
    if (clicked) emit('notification-click', { url: clicked.url })
  },
  /** Whether the panel listens to an event yet. */
  isHeard,
}
