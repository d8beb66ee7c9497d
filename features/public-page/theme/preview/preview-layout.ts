export type PreviewDevice = 'mobile' | 'desktop' | 'fill'

export interface Size {
  width: number
  height: number
}

export const PHONE_BEZEL = 10
export const WINDOW_BAR = 28
const PHONE_PAGE = { width: 390, height: 844 }
export const PHONE_BODY = { width: PHONE_PAGE.width + 2 * PHONE_BEZEL, height: PHONE_PAGE.height + 2 * PHONE_BEZEL }
const DESKTOP_WIDTH = 1280

/** The size at which the page is laid out, and the scale at which it is then shown. It is never enlarged. */
export function previewLayout(device: PreviewDevice, room: Size): { page: Size; scale: number } {
  if (device === 'fill') return { page: room, scale: 1 }
  if (device === 'mobile') {
    return { page: PHONE_PAGE, scale: Math.min(1, room.width / PHONE_BODY.width, room.height / PHONE_BODY.height) || 0 }
  }
  const scale = Math.min(1, room.width / DESKTOP_WIDTH) || 0
  return { page: { width: DESKTOP_WIDTH, height: scale && (room.height - WINDOW_BAR) / scale }, scale }
}
