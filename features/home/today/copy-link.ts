/*
 * Copies a link and reports the outcome in a toast, which loads while the copying runs; empty text
 * is ignored.
 */
import { copyText } from '@/core/copy-text'
import { loadToast } from '../load-toast'

export const COPY_LINK_COPY = { action: 'کپی لینک', copied: 'لینک کپی شد', failed: 'لینک کپی نشد.' }

export async function copyLink(text: string) {
  if (!text) return
  const [isCopied, toast] = await Promise.all([copyText(text), loadToast()])
  if (isCopied) toast.success(COPY_LINK_COPY.copied)
  else toast.error(COPY_LINK_COPY.failed)
}
