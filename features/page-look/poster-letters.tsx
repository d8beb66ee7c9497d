/*
 * Paints what posterPlan has worked out and chooses no position itself: the disc first, then the
 * turned word if there is one, then the column of remaining words. That order counts, since
 * multiply blending mixes a layer with what is already painted.
 */
import { posterPlan } from './poster-plan'

/**
 * The blend mode is only a default: a word in the second ink carries an inline mixBlendMode of
 * 'normal', which wins over the class.
 */
const WORD = 'whitespace-nowrap font-(family-name:--pt-font-heading) font-black leading-[0.9] mix-blend-multiply'

interface PosterLettersProps {
  name: string
  words: unknown
  /** Keeps every letter inside the poster. */
  whole?: boolean
}

/** A name as a poster in two inks over a disc. Fills the nearest positioned ancestor. */
export function PosterLetters({ name, words: option, whole }: PosterLettersProps) {
  const { disc, turned, words, spread } = posterPlan(name, option, whole)
  // Hidden from screen readers, so the name must also stand as text elsewhere. The size container
  // is what the plan's cqw and cqh lengths are measured against.
  return (
    <div aria-hidden className="@container-size absolute inset-0 overflow-hidden bg-(--color-background)">
      <div className="absolute aspect-square rounded-full bg-(--pt-third) mix-blend-multiply" style={disc} />
      {turned && (
        <div
          className={`${WORD} absolute top-1/2 w-[100cqh] translate-x-1/2 -translate-y-1/2 -rotate-90 text-center text-(--pt-first-text)`}
          style={{ fontSize: turned.size, right: turned.inset }}
        >
          <bdi>{turned.text}</bdi>
        </div>
      )}
      <div
        className="absolute inset-x-0 top-[13%] bottom-[9%] flex flex-col"
        style={{ justifyContent: spread, paddingInlineStart: turned?.room }}
      >
        {words.map(({ text, position, style }) => (
          <div key={position} className={WORD} style={style}>
            <bdi>{text}</bdi>
          </div>
        ))}
      </div>
    </div>
  )
}
