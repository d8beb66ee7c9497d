/*
 * Supplies the Persian wording and icons for the location dock: a table keyed by source, a table
 * of captions and button labels, and a low-accuracy warning whose advice depends on whether a map
 * can be offered.
 */
import { LocateFixedIcon, MapPinnedIcon } from 'lucide-react'
import { accuracyLabel } from '../model/location-labels'
import type { LocationSource } from '../model/location-request'

/**
 * `satisfies` makes the compiler demand an entry for each `LocationSource`, while the entries keep
 * their own exact types.
 */
export const LOCATION_SOURCES = {
  gps: { label: '📍 موقعیت فعلی من', description: 'اگر الان در مجموعه هستید', icon: LocateFixedIcon },
  pin: { label: 'انتخاب روی نقشه', description: 'سنجاق را روی جای مجموعه بگذارید', icon: MapPinnedIcon },
} satisfies Record<LocationSource, object>

export const LOCATION_COPY = {
  // An empty city reads like null: the separator goes together with the name.
  caption: (city: string | null) => (city ? `موقعیت · ${city}` : 'موقعیت'),
  skip: 'بدون نقشه می‌نویسم',
  locating: 'در حال پیدا کردن موقعیت…',
  cancel: 'بی‌خیال',
  found: (accuracyM: number) => `موقعیت پیدا شد · ${accuracyLabel(accuracyM)}`,
  refine: 'روی نقشه دقیق کنم',
  sendAnyway: 'ارسال همین موقعیت',
  send: 'ارسال',
  again: 'دوباره بگیر',
  retry: 'دوباره امتحان کنید',
  writeAddress: 'نوشتن آدرس',
}

export const lowAccuracyWarning = (mapAvailable: boolean) =>
  mapAvailable
    ? 'این موقعیت دقیق نیست. بهتر است روی نقشه جای دقیق را مشخص کنید.'
    : 'این موقعیت دقیق نیست. اگر جای دقیق مهم است، آدرس را بنویسید.'
