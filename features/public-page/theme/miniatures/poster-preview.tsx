/*
 * Draws the miniature of a poster look: the name in large letters over about two thirds of the
 * card, small bars in two of its corners, and below them a solid button and two ruled rows. It
 * takes no photo; the name and the `words` option decide what the letters show.
 */
import { PosterLetters } from '@/features/page-look/poster-letters'
import { type MiniatureProps, TextBar } from './miniature-parts'

/** The name as a poster in two inks. */
export function PosterPreview({ name, options }: MiniatureProps) {
  // `TextBar` has round ends, which each use here squares off, either through `*:rounded-none` on
  // the parent or by a class of its own. The bar on the button also needs its own colour: both
  // would else be `bg-current`, and the bar could not be seen.
  return (
    <div className="flex size-full flex-col">
      <div className="relative h-[68%] shrink-0 overflow-hidden">
        <PosterLetters name={name} words={options.words} />
        <div className="absolute start-[6cqw] top-[5cqw] flex flex-col gap-[1.4cqw] *:rounded-none">
          <TextBar width={16} />
          <TextBar width={9} />
        </div>
        <div className="absolute end-[6cqw] bottom-[2cqw] flex flex-col items-end gap-[1.4cqw] *:rounded-none">
          <TextBar width={9} />
          <TextBar width={16} />
        </div>
      </div>
      <div className="flex flex-1 flex-col gap-[4cqw] px-[6cqw] pt-[3cqw] pb-[6cqw]">
        <div className="grid h-[10cqw] place-items-center bg-current">
          <TextBar width={20} className="rounded-none bg-(--color-background)" />
        </div>
        <div className="flex flex-1 flex-col border-current border-t-2">
          {[40, 28].map((width) => (
            <div key={width} className="flex flex-1 items-center gap-[3cqw] border-current border-b-2">
              <span className="size-[4cqw] bg-(--pt-first-text)" />
              <TextBar width={width} className="rounded-none opacity-70" />
            </div>
          ))}
        </div>
      </div>
    </div>
  )
}
