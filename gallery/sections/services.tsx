/*
 * Lays out the service and appointment components with fixed sample data: tags, tiles, rows, cards
 * and suggestions. Colours are passed around as CSS variable references built by `color`, so the
 * components receive a string and the stylesheet decides the actual shade. The larger groups live
 * in helper components below the main one. Only the service cards hold state, namely which card is
 * selected.
 */
import { Clock, UserRound, Wallet } from 'lucide-react'
import { type CSSProperties, useState } from 'react'
import { Link } from '@/core/router'
import { Button } from '@/kit/actions/button'
import { Amount } from '@/kit/format/amount'
import { AppointmentCard } from '@/kit/services/appointment-card'
import { AppointmentRow } from '@/kit/services/appointment-row'
import { ServiceCard } from '@/kit/services/service-card'
import { ServiceDot } from '@/kit/services/service-dot'
import { ServiceTag } from '@/kit/services/service-tag'
import { ServiceTile } from '@/kit/services/service-tile'
import { SuggestionRow, SuggestionRowSkeleton } from '@/kit/services/suggestion-row'
import { Sample } from '../sample'

/**
 * Slots count from 1, so loops pass `index + 1`; `color(3)` gives `var(--color-svc-3)`.
 */
const color = (slot: number) => `var(--color-svc-${slot})`
/**
 * Twelve names in slot order, so moving a name gives it a different colour. Splitting on a plain
 * space keeps the seventh name whole, because it is joined by a zero-width non-joiner and not by a
 * space.
 */
const COLOR_NAMES = 'گلی زرشکی آجری خردلی زیتونی سبز فیروزه‌ای نفتی لاجوردی بنفش یاسی بادمجانی'.split(' ')
/**
 * An inline picture, so the image tile needs no network request. `encodeURIComponent` escapes the
 * brackets, quotes and spaces that would otherwise break the data URL. The drawing is 4 by 8,
 * twice as tall as wide, with a dot at its centre, which makes any cropping or stretching easy to
 * see.
 */
const PICTURE = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 4 8"><path fill="peachpuff" d="M0 0h4v8H0z"/><circle cx="2" cy="4" r="1" fill="sienna"/></svg>')}`
/**
 * Custom properties set on a wrapper are inherited by whatever is inside it, so only the last
 * service card is affected. The cast is needed because `CSSProperties` does not list names
 * beginning with `--`.
 */
const PAGE_THEME = {
  '--pt-accent': 'var(--color-page)',
  '--pt-accent-soft': 'var(--color-page-soft)',
  '--pt-accent-text': 'var(--color-page-ink)',
} as CSSProperties
const TWO_COLUMNS = 'grid grid-cols-1 items-start md:grid-cols-2'

/**
 * Does nothing when called. It is there so a row or card receives an `onOpen` handler and can be
 * compared with one that has none.
 */
const open = () => {}
/**
 * Resolves after 1200 ms and never rejects, giving a suggestion row a promise to wait on when its
 * add button is pressed. The second suggestion sets `pending` outright, so that state is visible
 * without a click.
 */
const addSlowly = () => new Promise((resolve) => setTimeout(resolve, 1200))

export default function ServiceSamples() {
  // The tags and tiles walk the same name list, so a name has the same colour in both groups. Each
  // group also ends with elements that lack a colour or a name, showing what the components do
  // without them.
  return (
    <>
      <Sample title="برچسب خدمت" className="gap-1.5">
        {COLOR_NAMES.map((name, index) => (
          <ServiceTag key={name} color={color(index + 1)}>
            {name}
          </ServiceTag>
        ))}
        <ServiceTag>بی‌رنگ</ServiceTag>
        <ServiceDot color={color(1)} />
        <ServiceDot />
      </Sample>
      <Sample title="کاشی خدمت" className="gap-2">
        {COLOR_NAMES.map((name, index) => (
          <ServiceTile key={name} name={name} color={color(index + 1)} />
        ))}
        <ServiceTile name="ژلیش" imageUrl={PICTURE} />
        <ServiceTile name="کوتاهی" color={color(9)} size="sm" />
        <ServiceTile name="" size="sm" />
      </Sample>
      <Sample title="ردیف نوبت">
        <AppointmentRows />
      </Sample>
      <Sample title="کارت نوبت" className={TWO_COLUMNS}>
        <AppointmentCards />
      </Sample>
      <Sample title="کارت خدمت" className={TWO_COLUMNS}>
        <ServiceCards />
      </Sample>
      <Sample title="خدمت پیشنهادی" className={TWO_COLUMNS}>
        <SuggestionRow
          title="اصلاح ابرو"
          meta="۱۵ دقیقه"
          color={color(3)}
          addLabel="افزودن اصلاح ابرو"
          onAdd={addSlowly}
        />
        <SuggestionRow
          title="مانیکور"
          meta="۴۵ دقیقه"
          color={color(10)}
          addLabel="افزودن مانیکور"
          onAdd={addSlowly}
          pending
        />
        <SuggestionRowSkeleton />
      </Sample>
    </>
  )
}

function AppointmentRows() {
  // The three rows go from full to sparse: one with service, meta and status, one with long texts,
  // a tentative mark and its own button in place of a status, and one with just time, client and
  // status and no `onOpen`.
  return (
    // biome-ignore lint/a11y/useSemanticElements: the rows are elements with the listitem role, not <li>
    <div role="list" className="w-full max-w-xl rounded-card bg-surface px-4 shadow-card">
      <AppointmentRow
        time="۱۱:۰۰"
        client="نگار احمدی"
        service="رنگ ریشه"
        serviceColor={color(1)}
        meta="با پریسا کاظمی، تا ۱۲:۳۰"
        status={{ tone: 'info', label: 'در حال انجام' }}
        onOpen={open}
      />
      <AppointmentRow
        time="۱۳:۳۰"
        client="مریم‌السادات طباطبایی‌نژاد اصفهانی"
        service="پاکسازی و آبرسانی عمیق پوست صورت"
        serviceColor={color(7)}
        tentative
        onOpen={open}
        actions={
          <Button size="sm" variant="tonal">
            تأیید
          </Button>
        }
      />
      <AppointmentRow time="۲۰:۴۵" client="Sara Miller" status={{ tone: 'success', label: 'قطعی' }} />
    </div>
  )
}

function AppointmentCards() {
  // Shared by the first two cards. The third passes neither services nor initials and shows a note
  // through `extra` instead.
  const services = [
    { name: 'رنگ ریشه', color: color(1) },
    { name: 'براشینگ', color: color(9) },
  ]
  // The last card uses `renderLink` rather than `onOpen`: the card hands over its content and
  // class name, and the callback wraps them in a router link. The class name has to be put on that
  // link, or the styling the card chose is lost.
  return (
    <>
      <AppointmentCard
        now
        time="۱۱:۰۰"
        timeNote="تا ۱۲:۳۰"
        client="نگار احمدی"
        initials="نا"
        services={services}
        meta="با پریسا کاظمی"
        status={{ tone: 'info', label: 'در حال انجام' }}
        trailing={<Amount value={2_200_000} size="sm" />}
        onOpen={open}
        actions={
          <>
            <Button>تکمیل و بستن</Button>
            <Button variant="neutral">جابه‌جایی</Button>
          </>
        }
      />
      <AppointmentCard
        dimmed
        time="۱۴:۱۵"
        timeNote="تا ۱۵:۰۰"
        client="مهسا رضایی"
        initials="مر"
        services={services}
        meta="با سمیرا بهرامی"
        status={{ tone: 'danger', label: 'لغو شد' }}
      />
      <AppointmentCard
        time="۱۶:۳۰"
        client="الهام نوری"
        status={{ tone: 'warning', label: 'در انتظار تأیید' }}
        extra={<span className="text-caption text-warning">بیعانه هنوز پرداخت نشده است.</span>}
        renderLink={(content, className) => (
          <Link href="/gallery/?section=services" className={className}>
            {content}
          </Link>
        )}
      />
    </>
  )
}

function ServiceCards() {
  // The name identifies the selected card, so the initial value must equal one of the names mapped
  // below. Clicking a card moves the selection to it, and clicking the selected card again changes
  // nothing, so one of the two is always selected.
  const [chosen, setChosen] = useState('رنگ ریشه')
  // `icon` appears in two forms, as a component for the first two entries and as a ready element
  // for the third, so both ways of passing an icon are exercised.
  const details = [
    { icon: Clock, text: '۱ ساعت و ۳۰ دقیقه' },
    { icon: UserRound, text: 'پریسا کاظمی، سمیرا بهرامی' },
    { icon: <Wallet />, text: 'بیعانه ۲۰۰٬۰۰۰ تومان' },
  ]
  // One element reused by several cards, which React allows because elements are immutable
  // descriptions. The muted card passes plain text as its price instead.
  const price = <Amount value={1_850_000} size="sm" />
  // `details.slice(0, 1)` leaves the muted card with the duration line alone. The card in the
  // themed wrapper is permanently `selected` and has no click handler, so it stays outside the
  // `chosen` logic and keeps its accent on show.
  return (
    <>
      {['رنگ ریشه', 'رنگ و مش کامل موی بلند همراه با پلکس‌تراپی و براشینگ'].map((name) => (
        <ServiceCard
          key={name}
          name={name}
          price={price}
          badge="محبوب"
          details={details}
          selected={chosen === name}
          onClick={() => setChosen(name)}
        />
      ))}
      <ServiceCard
        name="کراتین"
        price="حضوری"
        details={details.slice(0, 1)}
        muted
        trailing={<span className="text-caption">غیرفعال</span>}
      />
      <div style={PAGE_THEME}>
        <ServiceCard name="با رنگ صفحهٔ اختصاصی" price={price} badge="محبوب" details={[]} selected />
      </div>
    </>
  )
}
