/*
 * Builds the catalogue of page themes: each entry joins the data an editor shows (palettes, colour
 * slots, options, fonts) with a function that turns colours and options into CSS custom
 * properties. Themes pass through one factory that fills up missing colours before the token
 * function runs. The lookups at the end turn a stored, possibly unknown key into a definition,
 * from which the default palette and the fonts are read. Position carries meaning throughout: the
 * first palette and the first choice of a select are the defaults, so reordering either changes
 * pages that stored nothing for it.
 */
import {
  DEFAULT_PAGE_THEME_KEY,
  isPageThemeKey,
  type PageThemeKey,
  type PageThemeOptionValues,
} from './page-theme-config'
import type { PageThemeChoice, PageThemeDefinition, PageThemeSelectOption } from './page-theme-definition'
import { composeFontMood, type PageThemeFonts } from './page-theme-fonts'
import {
  ayenehTokens,
  composeTokens,
  ghalamkarTokens,
  ghatrehTokens,
  howzTokens,
  posterTokens,
  salmaniTokens,
  type TokenSet,
} from './page-theme-tokens'

/** A slot that the caller leaves out is drawn in the first palette's colour. */
function defineTheme<Slot extends string>(
  theme: Omit<PageThemeDefinition<Slot>, 'colorScheme' | 'buildTokens'>,
  tokens: (colors: Record<Slot, string>, options: PageThemeOptionValues) => TokenSet,
): PageThemeDefinition {
  // Supplies the two fields that the `theme` argument must omit. Only a `light` set is returned,
  // and `light` names the set, not its brightness: salmani's canvas is dark and still travels
  // under it.
  return {
    ...theme,
    colorScheme: 'fixed',
    // The spread order is the rule: the first palette lies beneath and the caller's colours
    // replace it key by key. For howz, { water: '#112233' } keeps that water and takes stone
    // '#ecede9' from turquoise, while {} draws turquoise whole. A slot to be filled in must be
    // absent, because a key that is present with the value undefined would overwrite the palette's
    // colour.
    buildTokens: (colors, options) => ({ light: tokens({ ...theme.palettes[0].colors, ...colors }, options) }),
  }
}

/** The first choice is the default. */
const select = (
  naming: Pick<PageThemeSelectOption, 'key' | 'label' | 'hint'>,
  choices: [PageThemeChoice, ...PageThemeChoice[]],
): PageThemeSelectOption => ({ ...naming, type: 'select', choices, default: choices[0].value })

/**
 * Keyed by axis so that one option can be reached by name; the compose theme takes the same
 * objects as a list. Each property name must equal the option's `key`, since resolved options are
 * filed under `key`. The values are what saved looks hold: a value that is no longer a choice is
 * dropped on normalising, and the page falls back to the first choice, so labels can change freely
 * but values cannot.
 */
export const COMPOSE_OPTIONS = {
  layout: select({ key: 'layout', label: 'چیدمان', hint: 'بخش‌ها کجای صفحه بنشینند' }, [
    { value: 'showcase', label: 'ویترین', hint: 'عکس اصلی بالا، بعد خدمات' },
    { value: 'bio', label: 'کارت ویزیت', hint: 'همه‌چیز وسط، با دکمه‌های بزرگ' },
    { value: 'editorial', label: 'مجله', hint: 'نام روی عکس اصلی تمام‌قد' },
    { value: 'album', label: 'آلبوم', hint: 'اول نمونه‌کارها' },
    { value: 'sign', label: 'تابلو', hint: 'اول نام، با حروف درشت' },
  ]),
  font: select({ key: 'font', label: 'فونت', hint: 'به اسم حسش' }, [
    { value: 'plain', label: 'ساده' },
    { value: 'modern', label: 'امروزی' },
    { value: 'fine', label: 'ظریف' },
    { value: 'loud', label: 'پرصدا' },
    { value: 'warm', label: 'صمیمی' },
  ]),
  frame: select({ key: 'frame', label: 'قاب عکس', hint: 'شکل عکس‌ها و لوگو' }, [
    { value: 'plain', label: 'ساده' },
    { value: 'arch', label: 'طاق' },
    { value: 'circle', label: 'دایره' },
    { value: 'scallop', label: 'کنگره' },
    { value: 'leaf', label: 'برگ' },
  ]),
  corners: select({ key: 'corners', label: 'گوشه‌ها', hint: 'دکمه‌ها و کارت‌ها' }, [
    { value: 'soft', label: 'نرم' },
    { value: 'round', label: 'گرد' },
    { value: 'sharp', label: 'تیز' },
  ]),
  texture: select({ key: 'texture', label: 'زمینه', hint: 'بافت پشت صفحه' }, [
    { value: 'none', label: 'ساده' },
    { value: 'grain', label: 'دانه‌دار' },
    { value: 'dots', label: 'نقطه' },
    { value: 'lines', label: 'راه‌راه' },
    { value: 'girih', label: 'گره' },
    { value: 'mist', label: 'مه' },
  ]),
  photo: select({ key: 'photo', label: 'حال عکس‌ها', hint: 'روی همهٔ عکس‌ها یکسان' }, [
    { value: 'natural', label: 'طبیعی' },
    { value: 'mono', label: 'سیاه‌وسفید' },
    { value: 'tint', label: 'همرنگ صفحه' },
    { value: 'warm', label: 'گرم' },
  ]),
  services: select({ key: 'services', label: 'فهرست خدمات', hint: 'خدمات و قیمت‌ها چطور دیده شوند' }, [
    { value: 'cards', label: 'کارت' },
    { value: 'menu', label: 'منو' },
    { value: 'rows', label: 'فهرست' },
    { value: 'tags', label: 'برچسب قیمت' },
  ]),
}

/**
 * Palette ids are unique only within a theme: lapis here, in poster and in howz are three
 * different sets of colours. The random draw keeps its own list of this theme's dark palettes by
 * id (charcoal, night, aubergine, cypress), so a dark palette added here is treated as dark there
 * only once its id is on that list.
 */
const compose = defineTheme(
  {
    key: 'compose',
    placeholderLook: 'soft',
    name: 'ترکیب دلخواه',
    summary: 'صفحه را از چیدمان، رنگ، فونت و چند انتخاب دیگر بسازید.',
    audience: 'همهٔ مجموعه‌ها',
    fonts: { heading: 'yekan-bakh', body: 'yekan-bakh' },
    colorSlots: [
      { key: 'background', label: 'رنگ زمینه' },
      { key: 'accent', label: 'رنگ دکمه‌ها' },
    ],
    palettes: [
      { id: 'lapis', name: 'لاجوردی', colors: { background: '#edf0f8', accent: '#2d4a9a' } },
      { id: 'rose', name: 'گلبهی', colors: { background: '#fbf0ee', accent: '#a9475b' } },
      { id: 'pistachio', name: 'پسته‌ای', colors: { background: '#f2f5ea', accent: '#56782a' } },
      { id: 'charcoal', name: 'زغالی', colors: { background: '#1f2023', accent: '#f2a541' } },
      { id: 'saffron', name: 'زعفرانی', colors: { background: '#fbf4e3', accent: '#c98a0b' } },
      { id: 'turquoise', name: 'فیروزه‌ای', colors: { background: '#ebf5f3', accent: '#0b7473' } },
      { id: 'lilac', name: 'یاسی', colors: { background: '#f3f0f8', accent: '#6a4ea6' } },
      { id: 'pomegranate', name: 'اناری', colors: { background: '#f8eeee', accent: '#a3242f' } },
      { id: 'sand', name: 'خاکی', colors: { background: '#eeebe3', accent: '#5f5138' } },
      { id: 'night', name: 'شب', colors: { background: '#0f1626', accent: '#e8c468' } },
      { id: 'aubergine', name: 'بادمجانی', colors: { background: '#24131f', accent: '#f28db7' } },
      { id: 'cypress', name: 'سروی', colors: { background: '#0f211b', accent: '#d8b26a' } },
    ],
    options: Object.values(COMPOSE_OPTIONS),
    // Takes the place of the static `fonts` above when fonts are resolved. With the default font
    // 'plain' both ways lead to yekan-bakh for heading and body, so a change to one belongs with a
    // change to the other.
    resolveFonts: (options) => {
      const { heading, body } = composeFontMood(options.font)
      // Names the two families one by one, so that nothing else the mood may carry gets into the
      // resolved fonts.
      return { heading, body }
    },
  },
  composeTokens,
)

/**
 * The tests demand a dark canvas from this theme whatever the owner picks, even with glass and
 * gold both '#ffffff', so the token function has to bound the glass colour and not use it as
 * given. A saved palette id that is not listed, such as 'gold', becomes bottle.
 */
const salmani = defineTheme(
  {
    key: 'salmani',
    placeholderLook: 'lines',
    name: 'سلمانی',
    summary: 'آینهٔ قدی با عکس‌های لای قاب، نرخ‌نامه و تابلوی «باز است» پشت شیشه.',
    audience: 'باربرشاپ و آرایشگاه مردانه',
    idea: 'سلمانی‌های قدیم تهران سه چیز داشتند: آینهٔ بزرگی که عکس‌ها را لای قابش می‌زدند، نرخ‌نامهٔ قاب‌شده روی دیوار و تابلوی «باز است» پشت شیشه.',
    fonts: { heading: 'gofteh', body: 'yekan-bakh' },
    colorSlots: [
      { key: 'glass', label: 'رنگ شیشه' },
      { key: 'gold', label: 'رنگ طلایی' },
    ],
    palettes: [
      { id: 'bottle', name: 'سبز بطری', colors: { glass: '#0e3a2e', gold: '#c9a24a' } },
      { id: 'crimson', name: 'زرشکی', colors: { glass: '#4a1418', gold: '#d2a95a' } },
      { id: 'navy', name: 'سرمه‌ای', colors: { glass: '#14213d', gold: '#c9a24a' } },
    ],
    options: [
      select({ key: 'sign', label: 'تابلو' }, [
        { value: 'gold', label: 'ورق طلا' },
        { value: 'neon', label: 'نئون' },
      ]),
    ],
  },
  salmaniTokens,
)

/**
 * The values of `words` are the modes that posterPlan knows. It reads everything except 'steps'
 * and 'vertical' as 'stack', which is also the first choice here, so default and fallback agree. A
 * further value would be drawn as 'stack' until posterPlan and its SPREADS table learn it.
 */
const poster = defineTheme(
  {
    key: 'poster',
    placeholderLook: 'tiles',
    name: 'پوستر',
    summary: 'نام مجموعه با حروف درشت و دو رنگ که روی هم چاپ می‌شوند.',
    audience: 'باربرشاپ‌های جوان، تتو، و استودیوهای ناخن و مژه با برند پررنگ',
    idea: 'در پوسترهای ایرانی دههٔ ۴۰ و ۵۰، حروف جای تصویر را گرفتند. اینجا نام مجموعه خودِ پوستر است؛ چون هیچ دو نامی یکی نیست، هیچ دو صفحه‌ای هم یکی نمی‌شود.',
    fonts: { heading: 'gofteh', body: 'yekan-bakh' },
    colorSlots: [
      { key: 'first', label: 'رنگ اول' },
      { key: 'second', label: 'رنگ دوم' },
      { key: 'third', label: 'رنگ سوم' },
    ],
    palettes: [
      { id: 'lapis', name: 'لاجوردی و شنگرفی', colors: { first: '#2a39a8', second: '#e2452c', third: '#e9b23a' } },
      { id: 'ink', name: 'سیاه و زرد', colors: { first: '#161616', second: '#e9b23a', third: '#e2452c' } },
      { id: 'garden', name: 'سبز و صورتی', colors: { first: '#1f6b4a', second: '#ee7fa6', third: '#f2c94c' } },
    ],
    options: [
      select({ key: 'words', label: 'چیدمان کلمه‌ها' }, [
        { value: 'stack', label: 'روی هم' },
        { value: 'steps', label: 'پله‌ای' },
        { value: 'vertical', label: 'عمودی' },
      ]),
    ],
  },
  posterTokens,
)

/**
 * Must come out with a light canvas even when water and stone are both '#000000', as the tests
 * check. An owner who saves only water gets the stone of the first palette, so moving turquoise
 * from first place would also recolour custom looks that lack a stone.
 */
const howz = defineTheme(
  {
    key: 'howz',
    placeholderLook: 'mist',
    name: 'حوض',
    summary: 'عکس و نام مجموعه در آب حوض بازتاب دارد و یک جوی باریک بخش‌ها را به هم وصل می‌کند.',
    audience: 'سالن‌های بانوان، اسپا و کلینیک‌هایی که آرامش می‌فروشند',
    idea: 'در چهل‌ستون، بیست ستون در آب حوض چهل تا دیده می‌شوند. اینجا عکس و نام مجموعه در آب بازتاب دارد و محور آب، مثل باغ ایرانی، صفحه را به هم وصل می‌کند.',
    fonts: { heading: 'dibaj', body: 'dibaj' },
    colorSlots: [
      { key: 'water', label: 'رنگ آب' },
      { key: 'stone', label: 'رنگ زمینه' },
    ],
    palettes: [
      { id: 'turquoise', name: 'فیروزه‌ای', colors: { water: '#0c4644', stone: '#ecede9' } },
      { id: 'cypress', name: 'سبز سروی', colors: { water: '#1d3b2e', stone: '#ebede6' } },
      { id: 'lapis', name: 'لاجوردی', colors: { water: '#1c2e5c', stone: '#ecedf1' } },
    ],
    options: [
      select({ key: 'ripple', label: 'موج' }, [
        { value: 'calm', label: 'آرام' },
        { value: 'off', label: 'خاموش' },
      ]),
    ],
  },
  howzTokens,
)

/**
 * The palettes differ in polarity: pearl and dustyRose set dark ink on a light ground, night sets
 * light ink on a dark one. The token function therefore cannot assume which slot is the lighter,
 * and owners may even give both the same colour.
 */
const ayeneh = defineTheme(
  {
    key: 'ayeneh',
    placeholderLook: 'soft',
    name: 'آینه',
    summary: 'عکس اصلی از تکه‌های آینه ساخته شده که آرام کنار هم می‌نشینند؛ نقره‌ای مات.',
    audience: 'آتلیهٔ عروس، میکاپ و سالن‌های مجلسی',
    idea: 'آینه‌کاری نور را در صدها تکه می‌شکند. اینجا عکس اصلی از تکه‌های آینه ساخته شده که آرام کنار هم می‌نشینند تا تصویر کامل شود.',
    fonts: { heading: 'dibaj', body: 'yekan-bakh' },
    colorSlots: [
      { key: 'ground', label: 'رنگ زمینه' },
      { key: 'ink', label: 'رنگ نوشته‌ها' },
    ],
    palettes: [
      { id: 'pearl', name: 'صدفی', colors: { ground: '#efedef', ink: '#4a1f37' } },
      { id: 'night', name: 'شب', colors: { ground: '#17161d', ink: '#e7d9e2' } },
      { id: 'dustyRose', name: 'گلبهی خاکی', colors: { ground: '#ebdcd7', ink: '#5a2a33' } },
    ],
    options: [
      select({ key: 'pieces', label: 'تکه‌ها' }, [
        { value: 'fine', label: 'ریز' },
        { value: 'large', label: 'درشت' },
      ]),
    ],
  },
  ayenehTokens,
)

/**
 * Neither ink is reliably the light one: in indigo it is inkB ('#e8d9b5'), in madder it is inkA
 * ('#e8d2a6'), and in ochre both are darker than the cloth. Code that needs contrast has to
 * measure the colours and not go by the slot.
 */
const ghalamkar = defineTheme(
  {
    key: 'ghalamkar',
    placeholderLook: 'tiles',
    name: 'قلمکار',
    summary: 'نقشی که از نام مجموعه ساخته می‌شود و مثل مهر چوبی، اول خط و بعد رنگ، روی صفحه می‌نشیند.',
    audience: 'ناخن، حنا، مژه و سالن‌هایی با حس دست‌ساز',
    idea: 'قلمکار اصفهان با مهر چوبی و در دو نوبت چاپ می‌شود: اول خط سیاه، بعد رنگ. نقش این صفحه از نام مجموعه ساخته می‌شود؛ نقشی که هیچ مجموعهٔ دیگری ندارد.',
    fonts: { heading: 'emkan', body: 'iran-yekan-x' },
    colorSlots: [
      { key: 'cloth', label: 'رنگ پارچه' },
      { key: 'inkA', label: 'رنگ اول مهر' },
      { key: 'inkB', label: 'رنگ دوم مهر' },
    ],
    palettes: [
      { id: 'ochre', name: 'اُخرایی', colors: { cloth: '#d3a866', inkA: '#9c2f2a', inkB: '#263a5e' } },
      { id: 'indigo', name: 'نیلی', colors: { cloth: '#26345c', inkA: '#c9473c', inkB: '#e8d9b5' } },
      { id: 'madder', name: 'روناسی', colors: { cloth: '#8e2a26', inkA: '#e8d2a6', inkB: '#1f2a44' } },
    ],
    options: [
      select({ key: 'motif', label: 'نقش اصلی' }, [
        { value: 'boteh', label: 'بته' },
        { value: 'flower', label: 'گل' },
        { value: 'toranj', label: 'ترنج' },
        { value: 'star', label: 'ستاره' },
      ]),
    ],
  },
  ghalamkarTokens,
)

/**
 * The option is written out because `select` builds only selects, so a toggle must state its own
 * default. A stored false survives: resolvePageTheme falls back with ??, which replaces null and
 * undefined but not false. Without a stored value the drop is on.
 */
const ghatreh = defineTheme(
  {
    key: 'ghatreh',
    placeholderLook: 'soft',
    name: 'قطره',
    summary: 'صفحه‌ای روشن به رنگ پوست و یک قطرهٔ شیشه‌ای روی عکس که مثل ذره‌بین جزئیات را درشت می‌کند.',
    audience: 'کلینیک پوست و زیبایی، لیزر، مژه و ابرو',
    idea: 'دقت بی‌سروصدا. صفحه به رنگ پوست است، نه سفید بیمارستانی؛ زمان هر خدمت یک نوار است تا مشتری ببیند چقدر طول می‌کشد.',
    fonts: { heading: 'iran-yekan-x', body: 'iran-yekan-x' },
    colorSlots: [
      { key: 'skin', label: 'رنگ زمینه' },
      { key: 'accent', label: 'رنگ دکمه' },
    ],
    palettes: [
      { id: 'celadon', name: 'سلادونی', colors: { skin: '#f3ece6', accent: '#5e8f7e' } },
      { id: 'blush', name: 'گلبهی', colors: { skin: '#f6ecea', accent: '#b5677a' } },
      { id: 'ice', name: 'یخی', colors: { skin: '#eef2f4', accent: '#4f7d96' } },
    ],
    options: [
      {
        key: 'drop',
        label: 'قطرهٔ ذره‌بین روی عکس',
        type: 'toggle',
        description: 'مشتری می‌تواند قطره را روی عکس بکشد.',
        default: true,
      },
    ],
  },
  ghatrehTokens,
)

/**
 * `satisfies` makes a PageThemeKey without a theme a compile error, yet keeps the literal keys of
 * the object, so PAGE_THEMES.compose can be read directly.
 */
export const PAGE_THEMES = { compose, salmani, poster, howz, ayeneh, ghalamkar, ghatreh } satisfies Record<
  PageThemeKey,
  PageThemeDefinition
>

/** Whatever names no theme gets the default one. */
export const getPageTheme = (key?: unknown) => PAGE_THEMES[isPageThemeKey(key) ? key : DEFAULT_PAGE_THEME_KEY]

/**
 * Taken by position, the same entry that buildTokens and resolvePageTheme fall back to, so this
 * agrees with what a page without a stored palette shows.
 */
export const getDefaultPalette = (key: PageThemeKey) => getPageTheme(key).palettes[0]

/**
 * A theme without `resolveFonts` yields undefined from the optional call and keeps its static
 * fonts; of the themes here only compose has one. Pass options with their defaults filled in, as
 * resolvePageTheme does, because compose hands options.font straight to composeFontMood.
 */
export const resolveThemeFonts = (theme: PageThemeDefinition, options: PageThemeOptionValues): PageThemeFonts =>
  theme.resolveFonts?.(options) ?? theme.fonts
