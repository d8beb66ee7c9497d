// How a location is put into words, in the dock and under a sent message.

import type { MapPoint } from '@/features/map/map-point'
import { formatNumberFa } from '@/kit/format/numbers'

export function accuracyLabel(accuracyM: number) {
  return accuracyM >= 1000
    ? `دقت حدود ${formatNumberFa(Math.round(accuracyM / 100) / 10)} کیلومتر`
    : `دقت حدود ${formatNumberFa(Math.max(1, Math.round(accuracyM)))} متر`
}

export const coordinatesLabel = ({ latitude, longitude }: MapPoint) =>
  [latitude, longitude].map((degrees) => degrees.toLocaleString('fa-IR', { maximumFractionDigits: 5 })).join('، ')
