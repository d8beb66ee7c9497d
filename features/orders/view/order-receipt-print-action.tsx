/*
 * Offers to print a receipt once a printer has been read for this computer. A click loads the
 * printing module, hands it the order, its payments and the workspace name, and reports the
 * outcome in a toast.
 */
import { Printer } from 'lucide-react'
import { useState } from 'react'
import { readText } from '@/core/api/read-answer'
import { useRead } from '@/core/use-read'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { type ReceiptPrinter, readReceiptPrinter } from '@/device/receipt-printer'
import { DetailAction } from '@/kit/chrome/detail-action'
import { toast } from '@/kit/feedback/toast'
import type { Order, OrderPayment } from '../order'

const PRINT_COPY = {
  print: 'چاپ رسید',
  printed: 'رسید چاپ شد',
  failed: 'رسید چاپ نشد. روشن بودن و وصل بودن چاپگر را بررسی کنید.',
}

/** For the desktop shell. Nothing is drawn until this computer is known to have a printer. */
export function OrderReceiptPrintAction({ order, payments }: { order: Order; payments: OrderPayment[] }) {
  const { data: printer } = useRead(readReceiptPrinter)
  const workspaceName = useWorkspaceStore((state) => state.selectedWorkspace?.name)
  const [isPrinting, setPrinting] = useState(false)
  // Has to follow the hooks, which React needs in the same order on every render.
  if (!printer) return null

  // Takes the printer as a parameter because the null check above does not narrow a variable
  // inside a hoisted function.
  async function printOn(printer: ReceiptPrinter) {
    // Disables the button, so a second click cannot print a second receipt meanwhile.
    setPrinting(true)
    // The import is inside the `try`, so a module that fails to load is reported like a printer
    // that fails.
    try {
      const { printOrderReceipt } = await import('@/device/print-receipt')
      await printOrderReceipt(printer, order, payments, workspaceName)
      toast.success(PRINT_COPY.printed)
    } catch (failure) {
      toast.error(readText(failure) ?? PRINT_COPY.failed)
    }
    // Reached after success and failure alike, since the `catch` does not rethrow.
    setPrinting(false)
  }

  return (
    <DetailAction icon={<Printer />} label={PRINT_COPY.print} disabled={isPrinting} onClick={() => printOn(printer)} />
  )
}
