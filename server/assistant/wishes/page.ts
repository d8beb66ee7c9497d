// The public page: what it lacks, its link, its texts, its place and its pictures.

import type { ToolPart } from '@/features/assistant/model/message-parts'
import { PHOTO_DEFAULT_PROMPTS, type PhotoPurpose } from '@/features/assistant/model/photo-request'
import { formatDuration } from '@/kit/format/duration'
import { newId } from '../../platform/ids'
import { hasRole } from '../../platform/roles'
import { type OnlinePage, onlinePageOf } from '../../records/online-pages'
import { services } from '../../records/services'
import { plainly } from '../doubt'
import { wordPrice } from '../operations/offer'
import { step } from '../operations/operation-list'
import { type Asking, bullets, button, order, paragraphs, type Reply, type Topics, verbatim, wish } from '../reply'
import { SENTENCES } from '../sentences'
import { mentions } from '../words'

const tools = ['get_online_page']
/**
 * The root of the edit pages: gaps adds a section name to it and address adds its own, so the
 * sections in PAGE_GAPS are also parts of a path.
 */
const SETTINGS = '/settings/workspace-online'
const RECEIPT = { receiptLinks: [{ labelFa: 'صفحهٔ اختصاصی', path: SETTINGS }] }
/**
 * previewOf shows this many services and gives the number of the others.
 */
const PREVIEWED_SERVICES = 3

/** What makes a page whole, in the order of its worth. */
export const PAGE_GAPS: { section: string; titleFa: string; isOpen(page: OnlinePage): boolean }[] = [
  { section: 'hero', titleFa: 'عکس اصلی', isOpen: ({ heroImage }) => !heroImage },
  { section: 'address', titleFa: 'آدرس', isOpen: ({ address }) => !address },
  {
    section: 'contact',
    titleFa: 'راه تماس',
    // Lists among the contact values are flattened, so an empty list does not count as a way of
    // contact. No contactInfo at all is treated as an empty object.
    isOpen: ({ contactInfo }) => Object.values(contactInfo ?? {}).flat().length === 0,
  },
  { section: 'about', titleFa: 'متن «درباره»', isOpen: ({ about }) => !about },
  { section: 'gallery', titleFa: 'نمونه‌کار در گالری', isOpen: ({ galleryImages }) => galleryImages.length === 0 },
  { section: 'brand', titleFa: 'لوگو', isOpen: ({ logo }) => !logo },
]

export function shownPageOf({ store, workspace }: Asking) {
  // A page that is not active or has no slug counts as no page: without a slug pageUrlOf would
  // have no address to build. Callers can take the slug for granted.
  const page = onlinePageOf(store, workspace.id)
  return page?.status === 'active' && page.slug ? page : undefined
}

/** Booking pages are served on the panel's own origin too, which is where an unconfigured panel expects them. */
export const pageUrlOf = ({ header, settings }: Asking, { slug }: OnlinePage) =>
  `${header('Origin') ?? settings.origin}/w/${slug}`

/**
 * Switched-off services are left out, in the preview as well as in the written text.
 */
const offeredBy = ({ store, workspace }: Asking) => store.list(services, { workspaceId: workspace.id, isActive: true })

export function previewOf(asking: Asking, page: OnlinePage): ToolPart {
  const url = pageUrlOf(asking, page)
  // The whole list is kept for its length. Five services give three shown and two more; two give
  // two shown and 0 more, since the difference is held at zero.
  const offered = offeredBy(asking)
  return {
    type: 'page_preview',
    id: newId(),
    url,
    displayUrl: url.replace(/^\w+:\/\//, ''),
    title: asking.workspace.name,
    tagline: page.tagline,
    city: page.city ?? null,
    imageUrl: page.heroImage && `${asking.settings.outsideOrigin}/${page.heroImage}`,
    services: offered.slice(0, PREVIEWED_SERVICES).map((service) => ({
      name: service.name,
      durationFa: formatDuration(service.estimatedDuration),
      priceFa: wordPrice(service),
    })),
    moreServices: Math.max(0, offered.length - PREVIEWED_SERVICES),
  }
}

/**
 * Makes the plan to enroll and leaves the lead to the caller, so the same plan can be offered from
 * elsewhere with other words. It does not check for an existing page; the wish below does that
 * first.
 */
export const enrollReply = (lead: string): Reply => ({
  tools,
  text: lead,
  plan: {
    ...RECEIPT,
    goalFa: 'فعال کردن صفحهٔ اختصاصی',
    primaryActionFa: 'فعال کن',
    steps: [step('online_page.enroll', {})],
    afterwards: 'صفحه‌تان باز است. با یک عکس اصلی و آدرس، کامل‌تر می‌شود.',
  },
})

/** For a wish that needs the page to exist. */
const onPage =
  (answer: (asking: Asking, page: OnlinePage) => Reply) =>
  (asking: Asking): Reply => {
    // The page is looked up when the wish is asked, not when the handler is built, so a page
    // enrolled in the meantime is found.
    const page = shownPageOf(asking)
    // The answer is spread after tools, so a reply that names its own tools would replace these.
    if (page) return { tools, ...answer(asking, page) }
    // Without a page the answer is not run at all, and the sentence that leads to enrolling is
    // offered.
    return { tools, text: 'صفحهٔ اختصاصی شما هنوز فعال نیست.', followUps: [SENTENCES.enrollPage] }
  }

/** The docks upload with the member's own rights. */
const byManager = (answer: Parameters<typeof onPage>[0]) =>
  onPage((asking, page) =>
    hasRole(asking.member, 'admin') ? answer(asking, page) : { text: 'صفحهٔ اختصاصی را فقط مالک یا ادمین تغییر می‌دهد.' },
  )

/**
 * Also the reply to a request to activate a page that is already there, so it must make sense
 * without being asked for by name.
 */
const show = onPage((asking, page) => ({
  text: 'مشتری‌ها صفحهٔ شما را این‌طور می‌بینند.',
  parts: [
    previewOf(asking, page),
    {
      type: 'cta',
      id: newId(),
      buttons: [
        { labelFa: 'باز کردن صفحه', href: pageUrlOf(asking, page), variant: 'primary', external: true },
        { labelFa: 'ویرایش صفحه', href: SETTINGS, variant: 'outline' },
      ],
    },
  ],
}))

const gaps = onPage((_asking, page) => {
  // The order of PAGE_GAPS is kept, so the first open entry is the one of most worth and gets the
  // single button. If photo and logo are both lacking, the button leads to the photo.
  const open = PAGE_GAPS.filter(({ isOpen }) => isOpen(page))
  // Tests the first entry and not the length, which also assures the type checker that open[0]
  // exists below.
  if (!open[0])
    return { text: 'صفحه‌تان کامل است. حالا لینکش را به دست مشتری‌ها برسانید.', followUps: [SENTENCES.copyBlocks] }
  return {
    text: paragraphs('این‌ها هنوز در صفحه‌تان نیست:', bullets(open.map(({ titleFa }) => titleFa))),
    parts: [button(`افزودن ${open[0].titleFa}`, `${SETTINGS}/${open[0].section}`)],
  }
})

const share = onPage((asking, page) => {
  // One address for all the texts, so the link, the story and the bio cannot differ.
  const [url, { name }] = [pageUrlOf(asking, page), asking.workspace]
  const items = [
    { kind: 'booking_link', labelFa: 'لینک صفحه', text: url },
    {
      kind: 'story',
      labelFa: 'متن استوری',
      text: `از امروز نوبت ${name} را آنلاین بگیرید؛ هر ساعتی، بدون تماس.\n${url}`,
    },
    { kind: 'bio', labelFa: 'متن بیو', text: `${name}\nنوبت آنلاین 👇\n${url}` },
  ] as const
  // A request about a story gets the story text first and then the bare link, without the bio. Any
  // other gets the three in the order written above, so the indexes below depend on that order.
  const isStory = mentions(asking.text, 'استوری')
  return {
    text: isStory
      ? 'این متن آماده است؛ کپی کنید و در استوری بگذارید.'
      : 'لینک را در بیوی اینستاگرام بگذارید، در یک استوری ثابت نگه دارید و برای مشتری‌هایی که تماس می‌گیرند بفرستید.',
    parts: [{ type: 'copy_blocks', id: newId(), items: isStory ? [items[1], items[0]] : [...items] }],
  }
})

const writeAbout = onPage((asking, { city }) => {
  // Up to three names, enough for one sentence. With none, that sentence becomes false and is
  // filtered out, and the text is the greeting and the invitation.
  const names = offeredBy(asking)
    .slice(0, 3)
    .map(({ name }) => name)
  const about = [
    `به ${asking.workspace.name}${city ? ` در ${city}` : ''} خوش آمدید.`,
    names.length > 0 && `${names.join('، ')} از کارهایی است که با دقت و حوصله انجام می‌دهیم.`,
    'نوبتتان را همین‌جا بگیرید تا سر وقت و بدون معطلی در خدمتتان باشیم.',
  ]
    .filter(Boolean)
    .join(' ')
  // The quote mark and verbatim are for showing the text in the chat. The step carries the plain
  // text, which is what goes on the page.
  return {
    text: paragraphs('این متن را نوشتم:', `> ${verbatim(about)}`),
    plan: {
      ...RECEIPT,
      goalFa: 'نوشتن متن «درباره»',
      primaryActionFa: 'در صفحه بگذار',
      steps: [step('online_page.update_text', { text: about })],
    },
  }
})

const address = onPage((_asking, { province, city, address: street, latitude }) => {
  // The Set removes a repeated part, so a province and city of the same name are written once, and
  // empty parts are dropped before joining.
  const written = [...new Set([province, city, street])].filter(Boolean).join('، ')
  // The street decides whether there is an address: a page with a province and city alone is told
  // that none is written. The place on the map is judged separately, and its follow-up is offered
  // while it is missing.
  return {
    text: paragraphs(
      street ? `آدرس صفحه این است: **${verbatim(written)}**` : 'هنوز آدرسی در صفحه ننوشته‌اید.',
      latitude ? 'جای مجموعه روی نقشه هم مشخص است.' : 'جای مجموعه روی نقشه مشخص نشده است.',
    ),
    parts: [button('ویرایش آدرس', `${SETTINGS}/address`)],
    followUps: latitude ? undefined : [SENTENCES.location],
  }
})

/**
 * The topic sends the next message to PAGE_TOPICS.location, whether it brings a point from the map
 * or a typed address. The map opens at the saved point when both coordinates are there, and
 * otherwise has the city's name to go by.
 */
const askLocation = byManager((_asking, { latitude, longitude, city }) => ({
  text: 'جای مجموعه را مشخص کنید تا مشتری‌ها آن را روی نقشهٔ صفحه ببینند.',
  topic: 'location',
  parts: [
    {
      type: 'location_request',
      id: newId(),
      promptFa: 'موقعیت مجموعه کجاست؟',
      initial: latitude && longitude ? { latitude, longitude } : null,
      cityFa: city ?? null,
    },
  ],
}))

/**
 * Words that mark a text as an address. typedAddress needs one of them.
 */
const ADDRESS_WORDS = 'خیابان|کوچه|بلوار|میدان|پلاک|پاساژ|مجتمع'

/** Whoever passes the map by is invited to write the address instead. */
function typedAddress(text: string): Reply | undefined {
  // Without such a word the text is not taken for an address, and undefined leaves the message to
  // be answered elsewhere.
  if (!mentions(text, ADDRESS_WORDS)) return undefined
  // The whole message becomes the address, with nothing cut away, which is why it is quoted back
  // and waits for approval.
  return {
    text: paragraphs('این آدرس را برای صفحه‌تان آماده کردم:', `> ${verbatim(text)}`),
    plan: {
      ...RECEIPT,
      goalFa: 'ثبت آدرس مجموعه',
      titleFa: 'این آدرس ثبت شود؟',
      doneFa: 'آدرس ثبت شد.',
      primaryActionFa: 'ثبت کن',
      steps: [step('online_page.set_address', { text })],
    },
  }
}

/**
 * Builds a handler for one purpose, so logo, main photo and gallery differ in their prompt alone.
 * The topic makes the message after the upload come to PAGE_TOPICS.photo.
 */
const askPhoto = (purpose: PhotoPurpose) =>
  byManager(() => ({
    text: 'عکس را همین‌جا انتخاب کنید تا در صفحه‌تان بنشیند.',
    topic: 'photo',
    parts: [{ type: 'photo_request', id: newId(), purpose, promptFa: PHOTO_DEFAULT_PROMPTS[purpose] }],
  }))

/**
 * Shared by the wishes for the map, logo, main photo and gallery; a word added here widens all
 * four.
 */
const CHANGE = 'عوض کن.|بگذار.|اضافه کن.|ثبت کن.|آپلود'

/**
 * The first entry chooses between show and enrollReply, so a page is not enrolled twice. The other
 * handlers that need a page get the "not active" reply from onPage.
 */
export const PAGE_WISHES = [
  order(['صفحه', 'فعال کن.|بساز.|راه بینداز.'], (asking) =>
    shownPageOf(asking)
      ? show(asking)
      : enrollReply('صفحه با نام و خدمات شما ساخته می‌شود و مشتری‌ها از آن نوبت می‌گیرند.'),
  ),
  wish(['صفحه', 'نشان بده|ببینم'], show),
  wish(['صفحه', 'کم دارد|کامل است|ناقص'], gaps),
  wish(['استوری|بیو.|لینک صفحه'], share),
  order(['درباره', 'بنویس.'], plainly('یک متن کوتاه «درباره» برای صفحه‌ام بنویس', 'صفحه|اختصاصی|بخش|تازه', writeAbout)),
  wish(['آدرس'], address),
  order(['موقعیت|لوکیشن|نقشه', `${CHANGE}|مشخص کن.`], askLocation),
  order(['لوگو', CHANGE], askPhoto('logo')),
  order(['عکس اصلی', CHANGE], askPhoto('hero')),
  order(['گالری', CHANGE], askPhoto('gallery')),
]

export const PAGE_TOPICS: Topics = {
  location({ location, text }) {
    // A message without a point may be an address typed instead of using the map.
    if (!location) return typedAddress(text)
    const { latitude, longitude } = location
    // Choosing the point is taken as consent, so this plan is marked autoApproved, unlike the one
    // for a typed address.
    return {
      text: 'همین نقطه را روی نقشهٔ صفحه‌تان می‌گذارم.',
      plan: {
        ...RECEIPT,
        goalFa: 'ثبت موقعیت مجموعه',
        doneFa: 'موقعیت مجموعه ثبت شد.',
        autoApproved: true,
        steps: [step('online_page.set_location', { latitude, longitude })],
        afterwards: 'موقعیت ثبت شد و مشتری‌ها آن را روی نقشه می‌بینند.',
      },
    }
  },
  photo({ text }) {
    // Reacts to the message saying that the photo was saved. The upload is done by then, so there
    // is no plan, and any other text is left unanswered here.
    if (!mentions(text, 'ثبت شد|اضافه شد')) return undefined
    const reaction = { emoji: '😍', labelFa: 'قشنگ شد' }
    return { text: 'عکس در صفحه‌تان نشست.', reaction, followUps: [SENTENCES.pagePreview], reason: 'continue' }
  },
}
