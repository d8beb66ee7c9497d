/*
 * Draws a pin and a dot over the centre of the nearest positioned ancestor, and lets presses
 * through to what lies beneath.
 */
import { cn } from '@/kit/foundation/cn'

/** Marks the exact middle of the box around it: the dot stays there while the pin is lifted. */
export function CenterPin({ lifted }: { lifted: boolean }) {
  // The wrapper has no size, so its corner is the centre itself. The pin is 32 wide and shifted by
  // 16, with its tip at (16, 44) of a 32 by 44 drawing, so the tip touches that corner.
  return (
    <div aria-hidden data-slot="center-pin" className="pointer-events-none absolute start-1/2 top-1/2 size-0">
      <span className="absolute -start-[3px] -top-[3px] size-1.5 rounded-full bg-ink/70 ring-2 ring-canvas" />
      <svg
        aria-hidden="true"
        viewBox="0 0 32 44"
        className={cn(
          'absolute -start-4 bottom-0 h-11 w-8 max-w-none overflow-visible duration-150 ease-out motion-safe:transition-[translate] motion-reduce:transition-none',
          lifted && 'motion-safe:-translate-y-2',
        )}
      >
        <path
          d="M16 44C10 35 0 26 0 16a16 16 0 0 1 32 0c0 10-10 19-16 28Z"
          strokeWidth={2}
          strokeLinejoin="round"
          className="fill-ink stroke-canvas"
        />
        <circle cx={16} cy={16} r={6} className="fill-background" />
      </svg>
    </div>
  )
}
