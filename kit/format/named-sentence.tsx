const GAP = '\u0000'

/** A sentence of a copy table around a name that somebody typed: a Latin name must not reorder the words beside it. */
export function NamedSentence({ sentence, name }: { sentence: (name: string) => string; name: string }) {
  const [before, after] = sentence(GAP).split(GAP)
  return (
    <>
      {before}
      <bdi>{name}</bdi>
      {after}
    </>
  )
}
