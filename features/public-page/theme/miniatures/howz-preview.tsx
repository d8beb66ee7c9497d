/*
 * Draws the miniature of a look with a pool: a photo with the name at the water's edge, their
 * reflection below it, and a channel that runs down behind a button and two rows. One component
 * draws the shore both times from the same name and photo, so the two cannot drift apart. The
 * water's tints are mixed from two CSS variables at different strengths.
 */
import { cn } from '@/kit/foundation/cn'
import { type MiniatureProps, NameLine, TextBar, ThemePhoto } from './miniature-parts'

/**
 * `strength` is the percentage of the colour that stays, and the rest is transparent: `water(40)`
 * is the water colour at 40% of its opacity.
 */
const faded = (variable: string, strength: number) => `color-mix(in oklab, var(${variable}) ${strength}%, transparent)`
const water = (strength: number) => faded('--pt-water', strength)

/**
 * The first background lies on top: ripples 1px high, repeated every 4px, over a tint that deepens
 * from 35% to 92% on its way down.
 */
const SURFACE = [
  `repeating-linear-gradient(${faded('--pt-water-on', 8)} 0 1px, transparent 1px 4px)`,
  `linear-gradient(${water(35)}, ${water(92)} 90%)`,
].join(', ')

/** What stands at the water's edge; drawn once upright and once as its reflection. */
function Shore({ name, src, nameClass }: { name: string; src?: string; nameClass?: string }) {
  // The placeholder is pale, and needs more shade than a photo for the name to be read on it.
  const shade = src ? `${water(40)}, transparent 45%` : `${water(72)}, transparent 55%`
  // The shade is positioned absolutely over the photo, so whatever holds a shore must itself be
  // positioned, as both boxes below are.
  return (
    <>
      <ThemePhoto src={src} look="mist" />
      <div
        style={{ background: `linear-gradient(to top, ${shade})` }}
        className="absolute inset-0 flex items-end justify-center"
      >
        <NameLine
          className={cn(
            'px-[5cqw] font-light text-(--pt-water-on) text-[0.95rem] leading-[1.6] [text-shadow:0_1px_6px_var(--pt-water),0_0_2px_var(--pt-water)]',
            nameClass,
          )}
        >
          {name}
        </NameLine>
      </div>
    </>
  )
}

/** A pool that reflects the page, and the channel that leads from it through the garden. */
export function HowzPreview({ name, photo }: MiniatureProps) {
  // The reflection has to be as tall as the upright shore, or the photo would be cropped
  // differently: 161.5% of the water's 26% is about 42% of the card, the shore's own height.
  // Flipped in place, its lower edge comes to lie on the waterline, and the water's box cuts off
  // what hangs below. Further down, each child but the first is made `relative` so that it is
  // painted over the channel, which is positioned absolutely.
  return (
    <div className="flex size-full flex-col">
      <div className="relative h-[42%] shrink-0 overflow-hidden">
        <Shore name={name} src={photo(0)} />
      </div>
      <div className="relative h-[26%] shrink-0 overflow-hidden bg-(--pt-water)">
        <div className="absolute inset-x-0 top-0 h-[161.5%] -scale-y-100 opacity-90">
          <Shore name={name} src={photo(0)} nameClass="opacity-30 blur-[0.5px]" />
        </div>
        <div style={{ background: SURFACE }} className="absolute inset-0" />
      </div>
      <div className="relative flex flex-1 flex-col items-center justify-evenly px-[9cqw] pb-[1cqw] *:not-first:relative">
        <span className="absolute inset-y-0 w-px bg-linear-to-b from-(--pt-water) to-transparent" />
        <span className="grid h-[9cqw] w-[40cqw] place-items-center rounded-full bg-(--pt-water) text-(--pt-water-on)">
          <TextBar width={16} className="h-[1.3cqw] opacity-80" />
        </span>
        {[32, 22].map((width) => (
          <span
            key={width}
            className="grid h-[9cqw] w-full place-items-center rounded-[3cqw] bg-(--color-card) ring ring-(--pt-water)/15"
          >
            <TextBar width={width} className="opacity-35" />
          </span>
        ))}
      </div>
    </div>
  )
}
