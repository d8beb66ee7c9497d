/**
 * Persian labels for closing, going back and cancelling in overlays.
 */
export const OVERLAY_COPY = {
  close: 'بستن',
  back: 'بازگشت',
  cancel: 'انصراف',
}
