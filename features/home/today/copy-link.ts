import { toast } from '@/kit/feedback/toast'

export const COPY_LINK_COPY = { action: 'کپی لینک', copied: 'لینک کپی شد', failed: 'لینک کپی نشد.' }

/** For a page without the clipboard interface: one that is not served securely, or an old web view. */
function copyBySelection(text: string) {
  const focused = document.activeElement as HTMLElement | null
  const area = Object.assign(document.createElement('textarea'), { value: text, readOnly: true })
  Object.assign(area.style, { position: 'fixed', opacity: '0' })
  // An open dialog would take the focus back from anything outside it.
  ;(focused?.closest('[role=dialog]') ?? document.body).append(area)
  try {
    area.select()
    if (!document.execCommand('copy')) throw new Error('The browser refused to copy')
  } finally {
    area.remove()
    focused?.focus()
  }
}

export async function copyLink(text: string) {
  if (!text) return
  try {
    if (navigator.clipboard?.writeText) await navigator.clipboard.writeText(text)
    else copyBySelection(text)
    toast.success(COPY_LINK_COPY.copied)
  } catch {
    toast.error(COPY_LINK_COPY.failed)
  }
}
