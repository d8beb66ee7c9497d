import type { DesktopCommands, DesktopMonitor, DesktopSettings } from '@/device/desktop-commands'
import { createDevice } from '../shared/device'

type Notification = Parameters<DesktopCommands['notify']>[0]['input']

/** The user agent names it before the disk can be read, so it stays the same there after an update. */
export const FIRST_VERSION = '1.4.2'

const NEW_SETTINGS: DesktopSettings = {
  sound: true,
  printer: { name: null, paperMm: 80 },
  display: { monitor: null, openOnStart: false },
  callerId: { source: 'off', serialPort: null, baudRate: 9600, httpPort: 7788, bringToFront: true },
}

const newComputer = () => ({
  installationId: crypto.randomUUID() as string,
  versionName: FIRST_VERSION,
  /** The version that waits to be installed. */
  update: null as string | null,
  /** Commands that reject, such as "set_settings". */
  failing: [] as string[],

  settings: NEW_SETTINGS,
  autostart: false,

  serialPorts: [{ name: 'COM3', label: 'USB Modem (COM3)' }],
  printers: [{ name: 'Receipt printer' }],
  monitors: [
    { id: 'desk', name: 'Desk', width: 1920, height: 1080, primary: true },
    { id: 'lounge', name: 'Lounge', width: 1366, height: 768, primary: false },
  ] as DesktopMonitor[],
  isPrinterOn: true,

  badge: 0,
  /** `chime` is whether it was heard. */
  notifications: [] as Notification[],
  /** What came out of the printer last; `picture` is a PNG data address. */
  receipt: null as { printer: string; bytes: number; width: number; height: number; picture: string } | null,
})

export type ComputerState = ReturnType<typeof newComputer>

export const device = createDevice('desktop', newComputer())
export const computer = device.state
