/*
 * Draws the miniature of a look in mirror work: a silver arch around the photo, then the name, a
 * rule with a diamond in it and a pill that stands for a button. Colours come from CSS variables
 * and most sizes from `cqw`, so an ancestor has to be a container and set those variables.
 */
import { MirrorPieces } from '@/features/page-look/mirror-mosaic'
import { type MiniatureProps, NameLine, TextBar, ThemePhoto } from './miniature-parts'

/**
 * Light silver at 0% and again at 60%, with the darker tone between and after, gives a flat box
 * the shine of metal.
 */
const SILVER =
  'linear-gradient(135deg, var(--pt-silver-light), var(--pt-silver) 35%, var(--pt-silver-light) 60%, var(--pt-silver))'

/** The photo in an arch of mirror work. */
export function AyenehPreview({ name, photo, options }: MiniatureProps) {
  // The silver frame has no border: it is the strip that the inner arch's `2cqw` inset leaves
  // uncovered. On a card 200px wide the arch is 108px by about 136px, and the strip 4px.
  return (
    <div className="flex size-full flex-col items-center justify-center">
      <div style={{ background: SILVER }} className="relative aspect-23/29 w-[54%] shrink-0 rounded-t-full shadow-lg">
        <div className="absolute inset-[2cqw] overflow-hidden rounded-t-full bg-[color-mix(in_oklab,var(--pt-silver)_35%,var(--color-background))]">
          <ThemePhoto src={photo(0)} look="soft" />
          <MirrorPieces name={name} pieces={options.pieces} />
        </div>
      </div>
      <NameLine className='mt-[4cqw] px-[5cqw] font-semibold text-(--color-primary) text-[1.05rem] leading-[1.7] [font-feature-settings:"swsh"]'>
        {name}
      </NameLine>
      <div className="mt-[1cqw] flex items-center gap-[2.5cqw] *:bg-(--pt-silver)">
        <span className="h-px w-[18cqw]" />
        <span className="size-[2.8cqw] rotate-45" />
        <span className="h-px w-[18cqw]" />
      </div>
      <span className="mt-[6cqw] grid h-[10cqw] w-[44cqw] place-items-center rounded-full bg-(--color-primary) text-(--color-background)">
        <TextBar width={18} className="h-[1.3cqw] opacity-80" />
      </span>
    </div>
  )
}
