import { back } from '@/core/router/history'
import { isAnySheetOpen } from '@/kit/overlays/open-sheets'
import { closeNewestOverlay, historyHoldsOtherPages } from '@/kit/overlays/overlay-history'
import { requestLeave } from './leave-guards'

const OPEN_OVERLAY =
  ':is([role=dialog], [role=alertdialog], [role=menu], [role=listbox])[data-open], [data-open] [role=listbox]'

export const hasOpenOverlay = (doc: Document = document) => doc.querySelector(OPEN_OVERLAY) !== null

/** True when somebody took the key. */
function pressEscape() {
  const event = new KeyboardEvent('keydown', { key: 'Escape', code: 'Escape', bubbles: true, cancelable: true })
  return !(document.activeElement ?? document.body).dispatchEvent(event)
}

/** The phone's back button: close what is open, else leave the page, else send the app to the background. */
export async function handleBackButton(canGoBack: boolean) {
  if (hasOpenOverlay() && pressEscape()) return
  // A sheet with unsaved input ignores Escape, but its owner asks on the back action.
  if (closeNewestOverlay() || isAnySheetOpen()) return
  if (canGoBack && historyHoldsOtherPages()) return requestLeave(back)
  const { App } = await import('@capacitor/app')
  await App.minimizeApp()
}
