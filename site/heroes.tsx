/*
 * Draws the top of a public page, with one component for each theme. PublicPage picks the
 * component from HEROES by the look's key and hands it the content and look that the sections also
 * get. The components differ in how they set the cover and the name, and share Lead, directly or
 * through Intro. Each puts the name in exactly one h1, which a new one must do too.
 */
import { MapPin, Phone, Star } from 'lucide-react'
import { type ComponentType, type CSSProperties, type PointerEvent, useState } from 'react'
import { MirrorPieces } from '@/features/page-look/mirror-mosaic'
import type { PageThemeKey } from '@/features/page-look/page-theme-config'
import { PosterLetters } from '@/features/page-look/poster-letters'
import { makeStamps, StampGlyphs, stampMotifsOf } from '@/features/page-look/stamps'
import type { PageProps } from './page-props'
import { Photo } from './photo'
import { ALBUM_PHOTOS, shownSections } from './sections'
import { SITE_COPY } from './site-copy'

/** The main image, else the gallery's first photo, as on the cards that these themes are chosen by. */
const coverOf = ({ hero, gallery }: PageProps['content']) => hero ?? gallery[0]

const Logo = ({ content: { logo } }: Pick<PageProps, 'content'>) =>
  logo && <img className="logo framed" src={logo} alt="" />

/** The stylesheet sets a long name smaller, and a long word so that it stays on its line. */
function Name({ name, as: Tag = 'h1' }: { name: string; as?: 'h1' | 'p' }) {
  // Splitting an empty name still gives one empty word, so the maximum is 0 and not minus
  // infinity. "Ava Beauty Salon" gives 16 letters, spaces counted, and a longest word of 6.
  const longestWord = Math.max(...name.split(/\s+/).map((word) => word.length))
  return (
    <Tag className="name" style={{ '--letters': name.length, '--longest-word': longestWord } as CSSProperties}>
      <bdi>{name}</bdi>
    </Tag>
  )
}

/** Nothing while the owner has entered no working hours. */
const openingOf = ({ hours, isOpen }: PageProps['content']) =>
  hours.flat().length > 0 && (isOpen ? SITE_COPY.open : SITE_COPY.closed)

/** What follows the name in every look: the tagline, three facts and the ways on. */
function Lead({ content, look }: PageProps) {
  const { tagline, rating, city, isOpen, contactInfo } = content
  // Only the first number gets the call link. Without contact info or a number, phone is undefined
  // and the link is left out.
  const [phone] = contactInfo?.phoneCall ?? []
  const opening = openingOf(content)
  // The services link depends on shownSections, by which Sections draws too, so it does not point
  // to a section that is hidden or empty.
  return (
    <div className="lead">
      {tagline && (
        <p className="tagline">
          <bdi>{tagline}</bdi>
        </p>
      )}
      <ul className="facts">
        {rating && (
          <li>
            <Star />
            {SITE_COPY.rating(rating.average, rating.count)}
          </li>
        )}
        {city && (
          <li>
            <MapPin />
            {city}
          </li>
        )}
        {opening && <li data-open={isOpen}>{opening}</li>}
      </ul>
      <div className="actions">
        {phone && (
          <a href={`tel:${phone}`}>
            <Phone />
            {SITE_COPY.call}
          </a>
        )}
        {shownSections({ content, look }).includes('services') && <a href="#page-services">{SITE_COPY.toServices}</a>}
      </div>
    </div>
  )
}

const Intro = (props: PageProps) => (
  <div className="intro">
    <Logo content={props.content} />
    <Name name={props.content.name} />
    <Lead {...props} />
  </div>
)

function ComposeHero({ content, look }: PageProps) {
  // The album takes the first ALBUM_PHOTOS photos, and Gallery skips as many, so they are not
  // drawn again further down. The other layout uses the hero image alone, without the fallback of
  // coverOf.
  return (
    <>
      {look.options.layout === 'album' ? (
        <div className="album">
          {content.gallery.slice(0, ALBUM_PHOTOS).map((src, index) => (
            <Photo key={src} src={src} alt={SITE_COPY.photo(index + 1)} look={look} className="framed" />
          ))}
        </div>
      ) : (
        <Photo src={content.hero} look={look} className="cover framed" />
      )}
      <Intro content={content} look={look} />
    </>
  )
}

function SalmaniHero({ content, look }: PageProps) {
  const cover = coverOf(content)
  // With no hero image the cover is the gallery's first photo, so this finds the next: from [a, b]
  // the cover is a and the snapshot b. From [a] it finds none.
  const snapshot = content.gallery.find((src) => src !== cover)
  const opening = openingOf(content)
  return (
    <>
      <div className="plate">
        <Name name={content.name} />
      </div>
      <div className="mirror">
        <Photo src={cover} look={look} />
        {opening && <span className="door-sign">{opening}</span>}
        {snapshot && <Photo src={snapshot} look={look} className="snapshot" />}
        <Logo content={content} />
      </div>
      <Lead content={content} look={look} />
    </>
  )
}

const PosterHero = ({ content, look }: PageProps) => (
  <>
    <h1 className="poster" aria-label={content.name}>
      <PosterLetters name={content.name} words={look.options.words} whole />
    </h1>
    <div className="intro">
      <Logo content={content} />
      <Lead content={content} look={look} />
    </div>
  </>
)

function HowzHero({ content, look }: PageProps) {
  // One element can stand in two places, as React mounts each separately. The pool's copy is
  // hidden from screen readers and sets the name as a paragraph, so the page keeps a single h1.
  const photo = <Photo src={coverOf(content)} look={look} />
  return (
    <>
      <div className="bank">
        {photo}
        <Name name={content.name} />
      </div>
      <div className="pool" aria-hidden>
        <div className="bank">
          {photo}
          <Name name={content.name} as="p" />
        </div>
      </div>
      <Logo content={content} />
      <Lead content={content} look={look} />
    </>
  )
}

const AyenehHero = ({ content, look }: PageProps) => (
  <>
    <div className="mirror">
      <div>
        <Photo src={coverOf(content)} look={look} />
        <MirrorPieces name={content.name} pieces={look.options.pieces} />
      </div>
    </div>
    <Intro content={content} look={look} />
  </>
)

interface StampRowProps extends PageProps {
  /** Follows the name, so that each row of one page has a print of its own. */
  seed?: string
  count: number
  size: number | string
}

export function StampRow({ content: { name }, look, seed = '', count, size }: StampRowProps) {
  // The seed ':cover' passes the main motif twice, so that block gets one motif while other rows
  // get two. The text is compared exactly, so GhalamkarHero must pass this very seed.
  const [main, second] = stampMotifsOf(name, look.options.motif)
  return (
    <div className="stamps">
      <StampGlyphs stamps={makeStamps(name + seed, count, main, seed === ':cover' ? main : second)} size={size} />
    </div>
  )
}

function GhalamkarHero(props: PageProps) {
  const cover = coverOf(props.content)
  return (
    <>
      <StampRow {...props} count={7} size="clamp(36px, 5vw, 56px)" />
      <div className="block">
        {cover ? <Photo src={cover} look={props.look} /> : <StampRow {...props} seed=":cover" count={9} size={52} />}
      </div>
      <Intro {...props} />
    </>
  )
}

function GhatrehHero({ content, look }: PageProps) {
  // Shares of the band's width and height, not pixels, so the drop keeps its relative place when
  // the band is resized.
  const [drop, setDrop] = useState({ x: 0.7, y: 0.58 })
  const photo = <Photo src={coverOf(content)} look={look} />

  function drag({ currentTarget, pointerId, clientX, clientY }: PointerEvent<HTMLElement>) {
    const band = currentTarget.parentElement?.getBoundingClientRect()
    // A press on the drop captures the pointer and the browser frees it on release, so mere
    // hovering moves nothing and no release handler is needed.
    if (!band || !currentTarget.hasPointerCapture(pointerId)) return
    const inside = (share: number) => Math.min(Math.max(share, 0.1), 0.9)
    // In a band 400 wide that starts at 100, a pointer at 300 gives x 0.5, while one at 110 gives
    // 0.025 and is held at 0.1.
    setDrop({ x: inside((clientX - band.left) / band.width), y: inside((clientY - band.top) / band.height) })
  }

  return (
    <>
      <div className="band" style={{ '--x': drop.x, '--y': drop.y } as CSSProperties}>
        {photo}
        {look.options.drop !== false && (
          <div
            className="drop"
            onPointerDown={(event) => event.currentTarget.setPointerCapture(event.pointerId)}
            onPointerMove={drag}
          >
            {photo}
          </div>
        )}
      </div>
      <Intro content={content} look={look} />
    </>
  )
}

/**
 * The satisfies check makes a theme key without a hero a type error.
 */
export const HEROES = {
  compose: ComposeHero,
  salmani: SalmaniHero,
  poster: PosterHero,
  howz: HowzHero,
  ayeneh: AyenehHero,
  ghalamkar: GhalamkarHero,
  ghatreh: GhatrehHero,
} satisfies Record<PageThemeKey, ComponentType<PageProps>>
