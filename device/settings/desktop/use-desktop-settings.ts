/*
 * Reads the settings, the autostart state, the attached devices and the app's version from the
 * desktop shell, and offers the calls that change them. The four reads are separate, so one can
 * still be undefined when another has arrived. A successful write puts the shell's answer in place
 * of what was read; a failed one leaves it and shows a toast.
 */
import { useState } from 'react'
import { useRead } from '@/core/use-read'
import { toast } from '@/kit/feedback/toast'
import { desktopInvoke, loadDesktopInfo } from '../../desktop-bridge'
import type { DesktopSettings, DesktopSettingsPatch } from '../../desktop-commands'
import { COMPUTER_COPY } from './desktop-copy'

type LongAction = 'update' | 'print' | 'display'

const readSettings = () => desktopInvoke('get_settings')
/**
 * A failed read counts as off; left undefined, it would keep the switch disabled.
 */
const readAutostart = () => desktopInvoke('get_autostart').catch(() => false)

/**
 * Each list catches its own failure, so a failed printer listing does not cost the serial ports or
 * the monitors.
 */
async function readAttached() {
  const none = () => []
  const [serialPorts, printers, monitors] = await Promise.all([
    desktopInvoke('list_serial_ports').catch(none),
    desktopInvoke('list_printers').catch(none),
    desktopInvoke('list_monitors').catch(none),
  ])
  return { serialPorts, printers, monitors }
}

/** What the shell keeps on this computer. A control moves only once the shell has answered with the new state. */
export function useDesktopSettings() {
  const settings = useRead(readSettings)
  const autostart = useRead(readAutostart)
  const attached = useRead(readAttached)
  const { data: info } = useRead(loadDesktopInfo)
  const [busy, setBusy] = useState<LongAction | null>(null)

  return {
    settings: settings.data,
    showUnsaved: settings.setData,
    // The patch names only what changes, and the answer has to be the full settings, because it
    // replaces them.
    save: (patch: DesktopSettingsPatch) =>
      desktopInvoke('set_settings', { patch }).then(settings.setData, () => toast.error(COMPUTER_COPY.saveFailed)),

    autostart: autostart.data,
    setAutostart: (enabled: boolean) =>
      desktopInvoke('set_autostart', { enabled }).then(autostart.setData, () =>
        toast.error(COMPUTER_COPY.autostartFailed),
      ),

    versionName: info?.versionName,
    /** Undefined until the shell has looked. */
    attached: attached.data,
    searchAgain: attached.refresh,

    busy,
    // There is one busy mark for all actions. If a print starts during an update check, the mark
    // moves to 'print', and the end of the check must not clear it, hence the comparison.
    async run(action: LongAction, work: () => Promise<unknown>, failureText: string) {
      setBusy(action)
      await work().catch(() => toast.error(failureText))
      setBusy((shown) => (shown === action ? null : shown))
    },
  }
}

/**
 * The hook's settings may be undefined; the intersection makes them required for the groups.
 */
export type DesktopGroupProps = ReturnType<typeof useDesktopSettings> & { settings: DesktopSettings }
