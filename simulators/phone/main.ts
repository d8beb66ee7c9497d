/*
 * Switches the simulated phone on as the page loads: it puts the bridge on the window, starts
 * following pushes, and offers the controls, with the tray's `show` added, as `window.__shell`.
 */
import { installFlightMode } from '../shared/flight-mode'
import { installBridge } from './bridge'
import { installVisibility } from './life-cycle'
import { phoneControls } from './phone-controls'
import { createPhoneTray } from './phone-tray'
import { receivePushes } from './push-plugin'

const shell = { ...phoneControls, showTray: createPhoneTray().show }

/** `window.__shell` in the phone simulator. */
export type PhoneShell = typeof shell

installFlightMode()
installVisibility()
installBridge()
receivePushes()
Object.assign(window, { __shell: shell })
