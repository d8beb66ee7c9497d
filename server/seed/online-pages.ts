/*
 * Gives business A its full public page, with drawn pictures, and creates the neighbouring
 * businesses with a simpler page each. Pictures are stored while the page record is being built,
 * because the page refers to them by the key that `picture` returns. The looks are chosen by the
 * names used in `NEIGHBOURS`.
 */
import { normalizePageThemeConfig } from '@/features/page-look/normalize-page-theme-config'
import type { LegacyPageThemeKey, PageThemeConfig } from '@/features/page-look/page-theme-config'
import { pictureKeyOf } from '../books/page-pictures'
import { LOGO_COLORS, salonPictures } from '../outside/salon-pictures'
import { seedId } from '../platform/ids'
import { NEW_ONLINE_PAGE, onlinePageOf, onlinePages, type PicturePlace, pagePictures } from '../records/online-pages'
import { NEW_WORKSPACE, workspaces } from '../records/workspaces'
import type { Seed } from './context'
import { NEIGHBOURS, SAMPLE, SERVICES } from './sample'

const IN_TEHRAN = { province: 'تهران', city: 'تهران' }

/**
 * Turns a bare theme key into the full configuration that a page stores.
 */
const presetLook = (id: LegacyPageThemeKey) => normalizePageThemeConfig({ key: id })

/**
 * The featured entries are service ids, so these services have to exist in business A.
 */
const SALON_LOOK: PageThemeConfig = {
  key: 'compose',
  settings: { compose: { palette: 'rose', options: { frame: 'arch' } } },
  featured: [SERVICES.haircut.id, SERVICES.gelPolish.id],
}

/**
 * The keys must match those of `NEIGHBOURS`; a neighbour without an entry here gets `null` as its
 * published look.
 */
const NEIGHBOUR_LOOKS: Record<string, PageThemeConfig | null> = {
  rose: presetLook('card'),
  barber: { key: 'salmani', settings: {} },
  spa: { key: 'howz', settings: {} },
  nails: presetLook('classic'),
}

export const seedOnlinePages: Seed = ({ store, instant }) => {
  const workspaceId = SAMPLE.businessA.id
  const createdAt = instant(-420, '12:00')

  // Stores the drawing as a blob and a record that describes it, both under the same key. The id
  // is made of place and index, so several pictures in one place need different indexes, as the
  // gallery passes them.
  function picture(place: PicturePlace, drawing: string, index = 0) {
    const id = seedId(`picture/${place}/${index}`)
    const key = pictureKeyOf(place, id, 'svg')
    const contentType = 'image/svg+xml'
    store.putBlob(key, contentType, Buffer.from(drawing))
    store.put(pagePictures, {
      id,
      workspaceId,
      key,
      place,
      contentType,
      state: 'shown',
      signatureHash: '',
      expiresAt: 0,
    })
    return key
  }

  const { hero, logo, gallery } = salonPictures()
  // A page that business A already has keeps its id; otherwise a seeded one is used. The shared
  // defaults are spread first, so that the fields below replace them.
  store.put(onlinePages, {
    ...NEW_ONLINE_PAGE,
    ...IN_TEHRAN,
    id: onlinePageOf(store, workspaceId)?.id ?? seedId('online-page/a'),
    workspaceId,
    slug: SAMPLE.slug,
    address: 'سعادت‌آباد، بلوار دریا، خیابان مطهری شمالی، پلاک ۲۴، طبقهٔ دوم',
    latitude: 35.7712,
    longitude: 51.3698,
    about:
      'ماهور را با دو صندلی و یک آینه شروع کردیم و امروز هشت نفریم.\nپیش از هر رنگ و کوتاهی با شما حرف می‌زنیم، سر وقت شروع می‌کنیم و قیمت را همان اول می‌گوییم.',
    contactInfo: { instagram: ['@mahoor.salon'], phoneCall: [SAMPLE.owner.phone], whatsapp: [SAMPLE.admin.phone] },
    heroImage: picture('hero', hero),
    galleryImages: gallery.map((drawing, index) => picture('gallery', drawing, index)),
    tagline: 'مو، ناخن و پوست؛ با حوصله و سر وقت',
    logo: picture('logo', logo),
    logoColors: LOGO_COLORS,
    published: SALON_LOOK,
    createdAt,
  })

  // The slug is split off because it belongs to the page, while the id and name that remain make
  // up the workspace.
  for (const [name, { slug, ...business }] of Object.entries(NEIGHBOURS)) {
    store.put(workspaces, { ...NEW_WORKSPACE, ...business, createdAt })
    const published = NEIGHBOUR_LOOKS[name] ?? null
    // The page finds its business through `workspaceId`, the id of the workspace stored just
    // above.
    store.put(onlinePages, { ...NEW_ONLINE_PAGE, ...IN_TEHRAN, workspaceId: business.id, slug, published, createdAt })
  }
}
