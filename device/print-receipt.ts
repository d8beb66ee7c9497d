/*
 * Prints receipts through the desktop shell. An order or the test text becomes receipt lines,
 * these are drawn into one raster job, and the shell gets its bytes as base64 together with the
 * printer's name.
 */
import type { Order, OrderPayment } from '@/features/orders/order'
import { desktopInvoke } from './desktop-bridge'
import { toBase64 } from './printing/print-job'
import { buildReceiptLines, type ReceiptLine, testReceiptLines } from './printing/receipt-lines'
import { renderReceiptJob } from './printing/render-receipt'
import type { ReceiptPrinter } from './receipt-printer'

/** May reject with a plain text: the shell's own words for what is wrong with the printer. */
async function print({ name, paperMm }: ReceiptPrinter, lines: ReceiptLine[]) {
  // The job is complete before the shell is called, so a failure in drawing sends nothing to the
  // printer.
  const job = await renderReceiptJob(lines, paperMm)
  await desktopInvoke('print_raw', { printer: name, base64: toBase64(job) })
}

export const printOrderReceipt = (printer: ReceiptPrinter, order: Order, payments: OrderPayment[], title?: string) =>
  print(printer, buildReceiptLines(order, payments, title))

export const printTestReceipt = (printer: ReceiptPrinter, title?: string) => print(printer, testReceiptLines(title))
