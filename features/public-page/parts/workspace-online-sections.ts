/**
 * Holds the base path, the titles and the descriptions of the builder's section pages, with the
 * messages they share. The ids and paths are derived from this one table, so a new entry widens
 * the id type by itself.
 */
export const WORKSPACE_ONLINE_BASE = '/settings/workspace-online'

export interface WorkspaceOnlineSection {
  id: string
  title: string
  /** The line under the header of the section's page. */
  pageDescription: string
}

/**
 * The pair `as const satisfies` checks each entry's shape yet keeps the exact keys, from which the
 * id type is taken. A plain Record annotation would widen them to string.
 */
export const WORKSPACE_ONLINE_SECTIONS = {
  theme: { id: 'theme', title: 'ظاهر صفحه', pageDescription: 'تم، رنگ‌ها و بخش‌های صفحه.' },
  brand: { id: 'brand', title: 'لوگو، شعار و عکس اصلی', pageDescription: 'اولین چیزهایی که مشتری می‌بیند.' },
  slug: { id: 'slug', title: 'لینک نوبت‌دهی', pageDescription: 'فقط حروف انگلیسی، عدد، خط تیره و زیرخط.' },
  address: { id: 'address', title: 'آدرس مجموعه', pageDescription: 'استان، شهر، آدرس و موقعیت روی نقشه.' },
  about: { id: 'about', title: 'درباره', pageDescription: 'در صفحهٔ اختصاصی می‌آید (اختیاری).' },
  contact: { id: 'contact', title: 'اطلاعات تماس', pageDescription: 'در صفحهٔ اختصاصی می‌آید (اختیاری).' },
  hero: { id: 'hero', title: 'عکس اصلی', pageDescription: 'JPEG، PNG، GIF یا WebP تا ۱۰ مگابایت.' },
  gallery: { id: 'gallery', title: 'گالری عکس‌ها', pageDescription: 'تا ۲۰ عکس.' },
} as const satisfies Record<string, WorkspaceOnlineSection>

export type WorkspaceOnlineSectionId = keyof typeof WORKSPACE_ONLINE_SECTIONS

/**
 * For 'gallery' this gives '/settings/workspace-online/gallery'.
 */
export const getWorkspaceOnlineSectionHref = (id: WorkspaceOnlineSectionId) => `${WORKSPACE_ONLINE_BASE}/${id}`

/** What every page of the builder says alike. */
export const WORKSPACE_ONLINE_COPY = {
  noWorkspace: 'اول مجموعه‌ای انتخاب کنید.',
  loadFailed: 'اطلاعات صفحه بارگذاری نشد.',
}
