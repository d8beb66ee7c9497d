/*
 * Draws the miniature of a look with a glass drop: a photo band on top, then the name, a button
 * and service rows with their duration bars. The band and the lens get the same photo, which the
 * lens enlarges around its own centre. Inside the band, container units measure the band; below it
 * they measure the card.
 */
import { type MiniatureProps, NameLine, TextBar, ThemePhoto } from './miniature-parts'

/**
 * `size` is in pixels, `x` and `y` are the centre's place in per cent of the band, and `zoom` is
 * the factor by which the photo grows.
 */
const LENS = { size: 46, x: 70, y: 58, zoom: 1.7 }

/**
 * `nameWidth` is in `cqw`, as `TextBar` takes it. `duration` is a CSS width and also the row's
 * React key, so no two rows may share one.
 */
const SERVICE_ROWS = [
  { nameWidth: 30, duration: '100%' },
  { nameWidth: 22, duration: '58%' },
  { nameWidth: 26, duration: '32%' },
]

/** Measured in the photo band, which is its container: the centre shows the very point that it lies on. */
function Lens({ src }: { src?: string }) {
  // With x 70 and zoom 1.7 the photo is 170cqw wide and starts 119cqw left of the lens's centre.
  // The point at 70% of its width lies 0.7 × 170 = 119cqw from its left edge, hence exactly at the
  // centre; y works alike with 58 × 1.7 = 98.6cqh. Both sides scale by the same factor, so
  // `object-cover` crops the enlarged photo as it does the band's. `max-w-none` lets the image
  // grow wider than the lens.
  const { size, x, y, zoom } = LENS
  return (
    <div
      data-slot="ghatreh-lens"
      style={{ width: size, height: size, left: `${x}%`, top: `${y}%` }}
      className="absolute -translate-1/2 overflow-hidden rounded-full shadow-[0_0_0_1px_rgb(255_255_255/0.75),0_5px_10px_rgb(0_0_0/0.28)]"
    >
      <ThemePhoto
        src={src}
        look="soft"
        className="absolute max-w-none"
        style={{
          width: `${100 * zoom}cqw`,
          height: `${100 * zoom}cqh`,
          left: `calc(50% - ${x * zoom}cqw)`,
          top: `calc(50% - ${y * zoom}cqh)`,
        }}
      />
      <span className="absolute inset-0 rounded-full shadow-[inset_0_-5px_8px_rgb(255_255_255/0.55),inset_0_4px_7px_rgb(0_0_0/0.22)]" />
      <span
        style={{ left: '21%' }}
        className="absolute top-[12%] h-[17%] w-[33%] -rotate-24 bg-[radial-gradient(closest-side,white,transparent)]"
      />
    </div>
  )
}

/** A drop of glass that magnifies the photo, over services whose lengths show as bars. */
export function GhatrehPreview({ name, photo, options }: MiniatureProps) {
  // The band must be a container in both directions, since the lens also measures in `cqh`. Only
  // an explicit `false` takes the drop away; an option that is not set keeps it.
  return (
    <div className="flex size-full flex-col">
      <div className="@container-size relative h-[46%] shrink-0 overflow-hidden">
        <ThemePhoto src={photo(0)} look="soft" />
        {options.drop !== false && <Lens src={photo(0)} />}
      </div>
      <div className="flex min-h-0 flex-1 flex-col items-start px-[7cqw] pt-[2cqw] pb-[2cqw]">
        <NameLine className="font-[250] text-[17px] leading-normal tracking-[-0.01em]">{name}</NameLine>
        <TextBar width={34} className="opacity-20" />
        <span className="mt-[3.5cqw] grid h-[8.5cqw] w-[36cqw] shrink-0 place-items-center rounded-[2.5cqw] bg-(--pt-accent) text-(--pt-accent-soft)">
          <TextBar width={16} className="h-[1.3cqw]" />
        </span>
        <div className="flex w-full flex-1 flex-col justify-evenly">
          {SERVICE_ROWS.map(({ nameWidth, duration }) => (
            <div key={duration} className="flex flex-col gap-[1.3cqw]">
              <div className="flex justify-between opacity-40">
                <TextBar width={nameWidth} />
                <TextBar width={11} />
              </div>
              <div className="h-[3px] rounded-full bg-(--pt-accent-soft)">
                <div style={{ width: duration }} className="h-full rounded-full bg-(--pt-accent)" />
              </div>
            </div>
          ))}
        </div>
      </div>
    </div>
  )
}
