/*
 * Draws the miniature of a barber's shop: a sign with the name, a brass mirror that holds the
 * photo, a gold shelf and a price card that fills the space left below. The gradients and letter
 * styles are constants because they depend on CSS variables alone. Of the options only `sign` is
 * read, and a second photo adds a snapshot at the mirror's edge.
 */
import { THEME_COPY } from '../theme-copy'
import { type MiniatureProps, NameLine, TextBar, ThemePhoto } from './miniature-parts'

const GLINT = 'color-mix(in oklab, var(--pt-gold-light) 7%, transparent)'
/**
 * Two stops at the same place give a hard edge, so the first gradient draws two slanted glints,
 * from 22% to 33% and from 37% to 40%. It is listed first and therefore lies over the glow that
 * falls from the top.
 */
const GLASS = [
  `linear-gradient(115deg, transparent 22%, ${GLINT} 22% 33%, transparent 33% 37%, ${GLINT} 37% 40%, transparent 40%)`,
  'radial-gradient(110% 70% at 50% 0, var(--pt-glass-light), var(--color-background))',
].join(', ')
/**
 * The quick step from gold to dark gold between 45% and 55% looks like an edge across the middle.
 * The letters and the shelf share this gradient.
 */
const GOLD_LEAF =
  'linear-gradient(var(--pt-gold-light), var(--pt-gold) 45%, var(--pt-gold-dark) 55%, var(--pt-gold-light))'
const BRASS =
  'linear-gradient(135deg, var(--pt-gold-light), var(--pt-gold) 35%, var(--pt-gold-dark) 70%, var(--pt-gold))'

/**
 * Three shadows of growing blur, 2px, 6px and 14px, make the glow: the nearest is light and the
 * wider ones are deeper gold.
 */
const NEON_LETTERS = {
  color: 'var(--pt-gold-light)',
  textShadow: '0 0 2px var(--pt-gold-light), 0 0 6px var(--pt-gold), 0 0 14px var(--pt-gold)',
}
/**
 * The letters are transparent and the background is clipped to them, so the gradient shows through
 * their shapes. Without the clip it would fill the whole box behind invisible text.
 */
const GOLD_LETTERS = { color: 'transparent', backgroundImage: GOLD_LEAF, backgroundClip: 'text' }

/**
 * Hangs over the mirror's start edge, so it must be a child of the brass frame and not of the
 * inner arch, whose `overflow-hidden` would cut it off. It is tilted about its top, where the nail
 * is.
 */
const HangingSign = () => (
  <div className="absolute -start-[10cqw] top-[1cqw] flex origin-top rotate-5 flex-col items-center">
    <svg aria-hidden viewBox="0 0 16 8" className="w-[16cqw] overflow-visible">
      <path d="M1 8L8 1l7 7" fill="none" stroke="var(--pt-gold)" strokeWidth={0.5} />
      <circle cx={8} cy={1} r={1} fill="var(--pt-gold-light)" />
    </svg>
    <span className="whitespace-nowrap rounded-[1cqw] bg-(--pt-paper) px-[2.5cqw] font-black text-(--color-background) text-[5.4cqw] leading-[1.7] shadow-md">
      {THEME_COPY.openSign}
    </span>
  </div>
)

/**
 * Bars and dotted lines draw in the current colour, so the card's ink colours them all at once,
 * and the round stamp changes its own by setting another text colour. The widths 20 and 14 are
 * also the React keys and must differ.
 */
const PriceCard = () => (
  <div className="relative mt-[5cqw] flex w-[76%] flex-1 flex-col items-center justify-evenly rounded-t-[1.5cqw] bg-(--pt-paper) px-[6cqw] text-(--pt-paper-ink) shadow-md">
    <TextBar width={20} className="h-[2.4cqw]" />
    {[20, 14].map((width) => (
      <div key={width} className="flex w-full items-end gap-[1.5cqw] opacity-65">
        <TextBar width={width} />
        <span className="flex-1 border-current border-b border-dotted" />
        <TextBar width={9} />
      </div>
    ))}
    <span className="absolute -start-[4cqw] -top-[3.5cqw] flex size-[14cqw] -rotate-14 flex-col items-center justify-center gap-[1cqw] rounded-full border-[3px] border-current border-double bg-(--pt-paper) text-(--pt-stamp)">
      <TextBar width={6.5} className="h-[1.1cqw]" />
      <TextBar width={4} className="h-[1.1cqw]" />
    </span>
  </div>
)

/** An old barber's mirror, with the price list under it. */
export function SalmaniPreview({ name, photo, options }: MiniatureProps) {
  // `photo(1)` falls back to the first photo, so a single photo would appear twice without this
  // comparison. With photos a and b the result is b; with a alone, or with none, it is `false` and
  // no snapshot is drawn.
  const snapshot = photo(1) !== photo(0) && photo(1)
  return (
    <div style={{ background: GLASS }} className="flex size-full flex-col items-center px-[7cqw] pt-[8cqw]">
      <div className="flex w-full justify-center rounded-[1cqw] border border-(--pt-gold) outline outline-(--pt-gold)/50 outline-offset-2">
        <NameLine
          style={options.sign === 'neon' ? NEON_LETTERS : GOLD_LETTERS}
          className="px-[3cqw] font-black text-[14px] leading-[1.75]"
        >
          {name}
        </NameLine>
      </div>
      <div
        style={{ background: BRASS }}
        className="relative mt-[6cqw] aspect-6/5 w-[70cqw] shrink-0 rounded-t-full shadow-lg"
      >
        <div className="absolute inset-[1.8cqw] overflow-hidden rounded-t-full">
          <ThemePhoto src={photo(0)} look="lines" />
        </div>
        <HangingSign />
        {snapshot && (
          <div className="absolute -end-[6cqw] bottom-[3cqw] h-[23cqw] w-[19cqw] rotate-8 bg-(--pt-paper) p-[1.3cqw] pb-[3.5cqw] shadow-md">
            <ThemePhoto src={snapshot} index={1} look="lines" />
          </div>
        )}
      </div>
      <div style={{ background: GOLD_LEAF }} className="h-[2.2cqw] w-[82cqw] shrink-0 rounded-full shadow-md" />
      <PriceCard />
    </div>
  )
}
