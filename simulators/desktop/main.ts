import { installBridge } from './bridge'
import { computerControls } from './computer-controls'
import { createComputerTray } from './computer-tray'
import { isDisplayWindow } from './display-window'
import { installNetworkCable } from './network-cable'

// The second window holds a copy of the device's state: a tray there would write over the first one's.
const shell = { ...computerControls, showTray: isDisplayWindow() ? () => {} : createComputerTray().show }

/** `window.__shell` in the desktop simulator. */
export type DesktopShell = typeof shell

installNetworkCable()
installBridge()
Object.assign(window, { __shell: shell })
