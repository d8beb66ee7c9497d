/*
 * Draws the miniature of a look in printed cloth. The name and the motif option give two motifs,
 * and from these come the stamps above the cover, those below the button and, if there is no
 * photo, the cover itself. The rest is the name, a bar for the button and a faint worn texture
 * behind it all.
 */
import { makeStamps, NOISE_MASK, StampGlyphs, stampMotifsOf } from '@/features/page-look/stamps'
import { type MiniatureProps, NameLine, TextBar, ThemePhoto } from './miniature-parts'

/** Block-printed cloth whose pattern follows from the name. */
export function GhalamkarPreview({ name, photo, options }: MiniatureProps) {
  // The suffixes `:cover` and `:services` hand `makeStamps` another text for each group, so that
  // the groups need not repeat the top row.
  const [main, second] = stampMotifsOf(name, options.motif)
  // `isolate` keeps the texture's `-z-1` inside this element, behind the contents but not behind
  // the card. The cover without a photo passes `main` twice and so uses a single motif; its 9
  // stamps fill the grid of three columns in three rows.
  return (
    <div className="relative isolate flex size-full flex-col items-center justify-between px-[6cqw] py-[7cqw]">
      <div
        style={{ maskImage: NOISE_MASK, maskSize: 90 }}
        className="absolute inset-0 -z-1 bg-(--pt-line) opacity-20"
      />
      <div className="flex w-full justify-between">
        <StampGlyphs stamps={makeStamps(name, 7, main, second)} size={15} />
      </div>
      <div className="relative aspect-11/12 w-[50cqw] shrink-0 border-(--pt-line) border-[1.5px] bg-(--color-card) shadow-[3px_3px_0_var(--pt-ink-a)]">
        {photo(0) ? (
          <ThemePhoto src={photo(0)} look="tiles" className="absolute" />
        ) : (
          <div className="absolute inset-[2cqw] grid grid-cols-3 place-items-center">
            <StampGlyphs stamps={makeStamps(`${name}:cover`, 9, main, main)} size={19} />
          </div>
        )}
      </div>
      <NameLine className="font-black text-[15px] leading-[1.7]">{name}</NameLine>
      <span className="grid h-[9cqw] w-[44cqw] shrink-0 place-items-center bg-(--pt-line) text-(--color-card) shadow-[2px_2px_0_var(--pt-ink-a)]">
        <TextBar width={18} className="h-[1.3cqw]" />
      </span>
      <div className="mt-[2cqw] flex gap-[3.5cqw]">
        <StampGlyphs stamps={makeStamps(`${name}:services`, 6, main, second)} size={10} />
      </div>
    </div>
  )
}
