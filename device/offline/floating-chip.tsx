/*
 * Floats a chip over the page while the connection is down or the outbox holds items. Status and
 * items come from two stores, and text, colour and element are derived from them at each render.
 * An outage alone has to last before it shows, as a plain label; with items the chip shows at
 * once, as a button that opens the outbox dialog.
 */
import { WifiOff } from 'lucide-react'
import { useEffect, useState } from 'react'
import { type ConnectionStatus, useConnectionStore } from '@/core/api/connection-store'
import { toPersianDigits } from '@/core/digits'
import { lazyPart } from '@/core/lazy-part'
import { cn } from '@/kit/foundation/cn'
import { isPending, type OutboxItem, useOfflineStore } from '../offline-store'

const CHIP_COPY = {
  offline: 'آفلاین',
  unreachable: 'سرور در دسترس نیست',
  review: (count: number) => `${toPersianDigits(count)} مورد نیاز به بررسی`,
  sending: (count: number) => `در حال فرستادن ${toPersianDigits(count)} تغییر`,
}

/** A tunnel or a lift is not worth a word. */
const PATIENCE_MS = 3000

const OutboxDialog = lazyPart(() => import('./outbox-dialog').then((code) => code.OutboxDialog))

/**
 * The cleanup stops the timer when `isOn` turns off, so two outages of 2 seconds each do not add
 * up to one of 4.
 */
function useHasLasted(isOn: boolean) {
  const [hasLasted, setHasLasted] = useState(false)
  useEffect(() => {
    if (!isOn) return setHasLasted(false)
    const timer = setTimeout(() => setHasLasted(true), PATIENCE_MS)
    return () => clearTimeout(timer)
  }, [isOn])
  // The effect resets the state only after a render, so without `isOn` the chip would linger for
  // the render in which the connection returns.
  return isOn && hasLasted
}

/**
 * A lost connection outranks items to review, and those outrank sending. With 3 items, 1 of them
 * refused, it counts 3 while offline but 1 once connected.
 */
function chipText(status: ConnectionStatus, items: OutboxItem[], syncing: boolean) {
  const { length } = items
  if (status !== 'connected') return CHIP_COPY[status] + (length > 0 ? ` · ${toPersianDigits(length)}` : '')
  const toReview = length - items.filter(isPending).length
  return toReview > 0 ? CHIP_COPY.review(toReview) : CHIP_COPY.sending(length) + (syncing ? '…' : '')
}

export function FloatingChip() {
  const status = useConnectionStore((state) => state.status)
  const items = useOfflineStore((state) => state.items)
  const syncing = useOfflineStore((state) => state.syncing)
  const isDisconnected = status !== 'connected'
  const hasItems = items.length > 0
  // The hook has to stay left of `||`: behind `hasItems` it would be skipped in some renders,
  // which React forbids.
  const isShown = useHasLasted(isDisconnected) || hasItems
  // Undefined until it is first opened. It then stays, so that it can slide away after its last item has gone.
  const [isOpen, setOpen] = useState<boolean>()
  // React renders again at once with false, and the condition then no longer holds, so this cannot
  // loop.
  if (isOpen && !hasItems) setOpen(false)

  const className = cn(
    'fixed inset-x-0 top-[calc(env(safe-area-inset-top)+3.5rem)] z-45 mx-auto flex h-8 w-fit items-center gap-1.5 rounded-full px-3.5 font-semibold text-body-sm shadow-card lg:top-18 print:hidden',
    '[body:has([data-slot=drawer-content][data-open])_&]:invisible',
    // Set close, the dot before the count reads as a Persian zero.
    isDisconnected && hasItems && '[word-spacing:0.3em]',
    isDisconnected || !items.every(isPending) ? 'bg-attention text-on-attention' : 'bg-identity-soft text-identity-ink',
  )
  const content = (
    <>
      {isDisconnected && <WifiOff aria-hidden className="size-4" />}
      {chipText(status, items, syncing)}
    </>
  )

  return (
    <>
      {isShown && !hasItems && (
        <div data-slot="connection-chip" role="status" className={cn(className, 'pointer-events-none')}>
          {content}
        </div>
      )}
      {hasItems && (
        <button
          data-slot="connection-chip"
          type="button"
          aria-live="polite"
          aria-haspopup="dialog"
          className={cn(className, 'after:absolute after:inset-x-0 after:-inset-y-1.5')}
          onClick={() => setOpen(true)}
        >
          {content}
        </button>
      )}
      {isOpen !== undefined && <OutboxDialog open={isOpen} onOpenChange={setOpen} />}
    </>
  )
}
