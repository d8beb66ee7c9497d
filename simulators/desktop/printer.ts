/*
 * Prints to a picture: it decodes the job into rows of dots, paints them on a canvas and stores
 * the result as the last receipt.
 */
import { computer } from './computer-state'
import { readPrintJob } from './read-print-job'

const PRINTER_SILENT = 'چاپگر پاسخ نمی‌دهد.'

function pictureOf(rows: boolean[][], width: number) {
  const canvas = Object.assign(document.createElement('canvas'), { width, height: rows.length })
  // Four bytes per dot, opaque black or white; `ImageData` derives the height from the width.
  const dots = Uint8ClampedArray.from(
    rows.flat().flatMap((isBlack) => (isBlack ? [0, 0, 0, 255] : [255, 255, 255, 255])),
  )
  canvas.getContext('2d')?.putImageData(new ImageData(dots, width), 0, 0)
  return canvas.toDataURL()
}

export function printRaw({ printer, base64 }: { printer: string; base64: string }) {
  const isKnown = /^tcp:\/\/./.test(printer) || computer.printers.some(({ name }) => name === printer)
  // The shell fails with a plain text, which the panel may show.
  if (!isKnown || !computer.isPrinterOn) throw PRINTER_SILENT
  const job = Uint8Array.from(atob(base64), (letter) => letter.charCodeAt(0))
  // A malformed job throws here, so the previous receipt stays.
  const rows = readPrintJob(job)
  const width = rows[0]?.length ?? 0
  computer.receipt = { printer, bytes: job.length, width, height: rows.length, picture: pictureOf(rows, width) }
}
