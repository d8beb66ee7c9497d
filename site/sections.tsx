/*
 * Draws the body of the public page below the hero. SECTIONS pairs each section key with its
 * component and a test for content; shownSections applies that test to the owner's order, and
 * Sections draws what remains. The heroes use shownSections too, so a change to it also affects
 * their link to the services. Gallery and the rules stand outside that table and are placed by
 * Sections itself.
 */
import { AtSign, MessageCircle, Phone, Send, Star } from 'lucide-react'
import { type ComponentType, type CSSProperties, Fragment } from 'react'
import { toPersianDigits } from '@/core/digits'
import { RULE_TITLES } from '@/features/booking-rules/booking-rules-copy'
import { StaticMapView } from '@/features/map/static-map-view'
import { PAGE_SECTION_LABELS, type PageSectionKey } from '@/features/page-look/page-theme-config'
import { CONTACT_CHANNEL_LABELS } from '@/features/public-page/contact-channels'
import { CONTACT_CHANNELS, isPhoneChannel } from '@/features/public-page/workspace-online'
import { PRICE_TYPE_LABELS } from '@/features/services/services-copy'
import { formatRanges } from '@/features/working-hours/day-ranges'
import { getWeekDayLabel, WEEKDAYS } from '@/features/working-hours/working-hours'
import { formatDuration } from '@/kit/format/duration'
import { initialsFa } from '@/kit/format/initials'
import { formatToman } from '@/kit/format/numbers'
import type { PageProps } from './page-props'
import { Photo } from './photo'
import { SITE_COPY } from './site-copy'

/** So many of the gallery's photos open the album layout. */
export const ALBUM_PHOTOS = 4

/**
 * Used only when the look has no services option of its own; a theme not named here gets 'cards'.
 */
const SERVICE_LISTS: Record<string, string> = { salmani: 'menu', poster: 'rows', ayeneh: 'menu', ghatreh: 'rows' }

function Services({ content: { services }, look }: PageProps) {
  // Keeps the order of the featured ids, and an id without a service drops out. These are the same
  // objects as in services, so the Set below removes the repeats: c featured among [a, b, c] gives
  // c, a, b.
  const featured = look.featured.flatMap((id) => services.filter((service) => service.id === id))
  // The section is shown only when there are services, so the maximum has something to compare.
  // With a longest duration of 120, a service of 30 gets a share of 0.25.
  const longest = Math.max(...services.map(({ estimatedDuration }) => estimatedDuration))
  return (
    <ul className="services" data-list={look.options.services ?? SERVICE_LISTS[look.key] ?? 'cards'}>
      {[...new Set([...featured, ...services])].map((service) => {
        const { id, name, description, estimatedDuration, priceType, estimatedPrice } = service
        const from = priceType === 'starting_at' ? `${PRICE_TYPE_LABELS.starting_at} ` : ''
        return (
          <li key={id} style={{ '--share': estimatedDuration / longest } as CSSProperties}>
            <h3>
              <bdi>{name}</bdi>
              {featured.includes(service) && <mark>{SITE_COPY.featured}</mark>}
            </h3>
            <b>{priceType === 'in_person' ? PRICE_TYPE_LABELS.in_person : from + formatToman(estimatedPrice)}</b>
            <p>{[formatDuration(estimatedDuration), description].filter(Boolean).join(' · ')}</p>
          </li>
        )
      })}
    </ul>
  )
}

/**
 * The section appears for a rating or for reviews, so the scores are left out when there is no
 * rating. A review's score is tested against null, so a 0 would still be shown.
 */
const Reviews = ({ content: { rating, reviews } }: PageProps) => (
  <>
    {rating && (
      <ul className="card lines scores">
        <li>
          <b>{SITE_COPY.overall}</b>
          <b>{SITE_COPY.rating(rating.average, rating.count)}</b>
        </li>
        {rating.parts.map(({ label, average }) => (
          <li key={label}>
            <span dir="auto">{label}</span>
            {SITE_COPY.score(average)}
          </li>
        ))}
      </ul>
    )}
    <ul className="reviews">
      {reviews.map(({ id, name, score, comment, reply }) => (
        <li key={id} className="card">
          <p className="byline">
            <b>{name}</b>
            {score !== null && (
              <span>
                <Star />
                {SITE_COPY.score(Math.round(score))}
              </span>
            )}
          </p>
          <p dir="auto">{comment}</p>
          {reply && (
            <p className="reply">
              <b>{SITE_COPY.reply}</b> {reply}
            </p>
          )}
        </li>
      ))}
    </ul>
  </>
)

const Team = ({ content }: PageProps) => (
  <ul className="team">
    {content.team.map(({ id, name, services }) => (
      <li key={id}>
        <span aria-hidden className="initials framed">
          {initialsFa(name)}
        </span>
        <div>
          <b>{name}</b>
          <p>{services.slice(0, 2).join('، ')}</p>
        </div>
      </li>
    ))}
  </ul>
)

/**
 * Map and text do not depend on each other. Filtering before the join keeps a missing city or
 * address from leaving a stray comma.
 */
const Place = ({ content: { point, city, address } }: PageProps) => (
  <div className="card place">
    {point && <StaticMapView {...point} height={190} />}
    {(city || address) && <p>{[city, address].filter(Boolean).join('، ')}</p>}
  </div>
)

const About = ({ content }: PageProps) => <p className="card about">{content.about}</p>

const CONTACT_ICONS = {
  phoneCall: Phone,
  whatsapp: MessageCircle,
  instagram: AtSign,
  telegramId: Send,
  baleId: MessageCircle,
  eitaaId: MessageCircle,
}

/**
 * A channel without values gives an empty Set and so no rows. The Set also drops a value entered
 * twice, which would otherwise repeat a key.
 */
const Contacts = ({ content: { contactInfo } }: PageProps) => (
  <ul className="card lines">
    {CONTACT_CHANNELS.flatMap((channel) =>
      [...new Set(contactInfo?.[channel])].map((value) => {
        const Icon = CONTACT_ICONS[channel]
        // Only the visible text gets Persian digits; the tel link below keeps the value as stored.
        // The ltr direction keeps numbers and handles in order within right-to-left text.
        const shown = <bdi dir="ltr">{isPhoneChannel(channel) ? toPersianDigits(value) : value}</bdi>
        return (
          <li key={channel + value}>
            <span>
              <Icon />
              {CONTACT_CHANNEL_LABELS[channel]}
            </span>
            {channel === 'phoneCall' ? <a href={`tel:${value}`}>{shown}</a> : shown}
          </li>
        )
      }),
    )}
  </ul>
)

/**
 * Every weekday gets a row, and one without ranges is shown as a day off. The section as a whole
 * is left out when no day has hours.
 */
const Hours = ({ content: { hours, today } }: PageProps) => (
  <ul className="card lines">
    {WEEKDAYS.map((weekday) => (
      <li key={weekday} aria-current={weekday === today ? 'date' : undefined}>
        <span>
          {getWeekDayLabel(weekday)}
          {weekday === today && <mark>{SITE_COPY.today}</mark>}
        </span>
        {formatRanges(hours[weekday] ?? []) || SITE_COPY.dayOff}
      </li>
    ))}
  </ul>
)

function Gallery({ content: { gallery }, look }: PageProps) {
  // The album hero has already shown these photos. With 6 photos in that layout, two are left
  // here, captioned 5 and 6; with 4 or fewer the section disappears. In other layouts only an
  // empty gallery does that.
  const first = look.options.layout === 'album' ? ALBUM_PHOTOS : 0
  if (gallery.length <= first) return null
  return (
    <section id="page-gallery">
      <h2>{SITE_COPY.gallery}</h2>
      <div className="gallery" style={{ '--photos': gallery.length - first } as CSSProperties}>
        {gallery.slice(first).map((src, index) => (
          <Photo key={src} src={src} alt={SITE_COPY.photo(first + index + 1)} look={look} className="framed" />
        ))}
      </div>
    </section>
  )
}

/**
 * The result of has counts only as true or false, so a length, a text or an object will do.
 */
interface Section {
  Body: ComponentType<PageProps>
  /** A section with nothing to tell is left out. */
  has(content: PageProps['content']): unknown
}

const SECTIONS = {
  services: { Body: Services, has: ({ services }) => services.length },
  reviews: { Body: Reviews, has: ({ rating, reviews }) => rating ?? reviews.length },
  team: { Body: Team, has: ({ team }) => team.length },
  map: { Body: Place, has: ({ point, city, address }) => point ?? city ?? address },
  about: { Body: About, has: ({ about }) => about },
  contact: { Body: Contacts, has: ({ contactInfo }) => Object.values(contactInfo ?? {}).flat().length },
  hours: { Body: Hours, has: ({ hours }) => hours.flat().length },
} satisfies Record<PageSectionKey, Section>

/**
 * The filter keeps the owner's order. A key must be both not hidden and have content.
 */
export const shownSections = ({ content, look: { sections } }: PageProps) =>
  sections.order.filter((key) => !sections.hidden.includes(key) && SECTIONS[key].has(content))

/** Gallery and rules have no place in the owner's order: the one follows the first section, the other ends the page. */
export function Sections(props: PageProps) {
  // The gallery follows the first section that is really shown, not the first in the owner's
  // order. With no section shown it is drawn on its own, so the photos are not lost.
  const keys = shownSections(props)
  return (
    <main>
      {keys.map((key, position) => {
        const { Body } = SECTIONS[key]
        return (
          <Fragment key={key}>
            <section id={`page-${key}`}>
              <h2>{PAGE_SECTION_LABELS[key]}</h2>
              <Body {...props} />
            </section>
            {position === 0 && <Gallery {...props} />}
          </Fragment>
        )
      })}
      {keys.length === 0 && <Gallery {...props} />}
      <section id="page-rules">
        <h2>{RULE_TITLES.preview}</h2>
        <p className="card about">{props.content.rules.join('\n')}</p>
      </section>
    </main>
  )
}
