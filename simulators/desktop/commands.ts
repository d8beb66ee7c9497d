/*
 * Answers the panel's desktop commands from the simulated computer's state. Reads return parts of
 * `computer`, and setters write to it. Printing, the display window and events are handed to their
 * own modules.
 */
import type { DesktopCommands } from '@/device/desktop-commands'
import { computer, device } from './computer-state'
import { closeDisplay, openDisplay } from './display-window'
import { emit } from './events'
import { printRaw } from './printer'

function ring() {
  const audio = new AudioContext()
  const tone = new OscillatorNode(audio, { frequency: 880 })
  const volume = new GainNode(audio, { gain: 0.15 })
  tone.connect(volume).connect(audio.destination)
  // The tone holds for 0.1 s, then fades with a time constant of 0.1 s. At the stop, five
  // constants later, the gain is about 0.001, so it ends without a click.
  volume.gain.setTargetAtTime(0, 0.1, 0.1)
  tone.onended = () => audio.close()
  tone.start()
  tone.stop(0.6)
}

export const COMMANDS: DesktopCommands = {
  // The code is the version's digits run together: `1.4.2` gives 142.
  app_info: () => ({
    os: 'windows',
    osVersion: '11',
    installationId: computer.installationId,
    versionName: computer.versionName,
    versionCode: Number(computer.versionName.replace(/\D/g, '')),
  }),

  get_settings: () => computer.settings,
  set_settings({ patch }) {
    const { sound, printer, display, callerId } = computer.settings
    // Each group is merged on its own: a patch of `{ printer: { paperMm: 58 } }` keeps the
    // printer's name. `??` lets `sound: false` through.
    computer.settings = {
      sound: patch.sound ?? sound,
      printer: { ...printer, ...patch.printer },
      display: { ...display, ...patch.display },
      callerId: { ...callerId, ...patch.callerId },
    }
    return computer.settings
  },
  get_autostart: () => computer.autostart,
  set_autostart({ enabled }) {
    computer.autostart = enabled
    return enabled
  },

  list_serial_ports: () => computer.serialPorts,
  list_printers: () => computer.printers,
  list_monitors: () => computer.monitors,

  check_update: () => ({ available: computer.update !== null, version: computer.update }),
  install_update() {
    // The reload waits until the new version is stored; with no update waiting, nothing happens.
    if (computer.update) device.change({ versionName: computer.update, update: null }).then(() => location.reload())
  },

  print_raw: printRaw,
  open_display: openDisplay,
  close_display: closeDisplay,
  callerid_test: ({ number }) => emit('caller-id', { number, source: 'test' }),

  set_badge({ count }) {
    computer.badge = count
  },
  notify({ input }) {
    const chime = input.chime && computer.settings.sound
    computer.notifications.push({ ...input, chime })
    if (chime) ring()
  },
}
