import { desktopInvoke } from './desktop-bridge'
import type { DesktopSettings } from './desktop-commands'

/** Before a network printer's address. Alone, it stands for one whose address has not been given yet. */
export const NETWORK_PRINTER_PREFIX = 'tcp://'

export interface ReceiptPrinter {
  name: string
  paperMm: number
}

/** Null while there is nothing to print on. */
export function receiptPrinterOf({ printer: { name, paperMm } }: DesktopSettings): ReceiptPrinter | null {
  return name && name !== NETWORK_PRINTER_PREFIX ? { name, paperMm } : null
}

export const readReceiptPrinter = async () => receiptPrinterOf(await desktopInvoke('get_settings'))
