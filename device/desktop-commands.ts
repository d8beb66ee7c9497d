/*
 * Types both directions of the traffic between the panel and the desktop shell: the commands that
 * the panel invokes, and the events that the shell sends on its own. Settings are read whole but
 * written as a patch, and the shell answers a patch with settings in full.
 */
import type { DesktopInfo } from '@/core/app-info'

export interface DesktopSettings {
  sound: boolean
  printer: { name: string | null; paperMm: 58 | 80 }
  display: { monitor: string | null; openOnStart: boolean }
  callerId: {
    source: 'off' | 'serial' | 'http'
    serialPort: string | null
    baudRate: number
    httpPort: number
    bringToFront: boolean
  }
}

/**
 * Optional at two levels: `{ printer: { paperMm: 58 } }` is a complete patch and needs no `name`.
 * `Partial` of a plain boolean is that boolean, so `sound` is given as it is.
 */
export type DesktopSettingsPatch = { [Part in keyof DesktopSettings]?: Partial<DesktopSettings[Part]> }

export interface DesktopMonitor {
  id: string
  name: string
  width: number
  height: number
  primary: boolean
}

/** What the desktop shell answers: each command with its argument and its result. */
export interface DesktopCommands {
  app_info(): DesktopInfo
  get_settings(): DesktopSettings
  set_settings(args: { patch: DesktopSettingsPatch }): DesktopSettings
  get_autostart(): boolean
  set_autostart(args: { enabled: boolean }): boolean
  list_serial_ports(): { name: string; label: string }[]
  list_printers(): { name: string }[]
  list_monitors(): DesktopMonitor[]
  check_update(): { available: boolean; version?: string | null }
  install_update(): void
  /** `printer` is a system printer's name, or "tcp://address:port". */
  print_raw(args: { printer: string; base64: string }): void
  open_display(args: { monitor: string | null }): void
  close_display(): void
  callerid_test(args: { number: string }): void
  set_badge(args: { count: number }): void
  notify(args: { input: { title: string; body: string; url: string | null; chime: boolean } }): void
}

/**
 * Payload fields are optional, so a listener must cope without them.
 */
export interface DesktopEvents {
  'notification-click': { url?: string | null }
  'deep-link': { url?: string }
  'caller-id': { number?: string; source?: string }
}
