import { copyText } from '@/core/copy-text'
import { toast } from '@/kit/feedback/toast'

export const COPY_LINK_COPY = { action: 'کپی لینک', copied: 'لینک کپی شد', failed: 'لینک کپی نشد.' }

export async function copyLink(text: string) {
  if (!text) return
  if (await copyText(text)) toast.success(COPY_LINK_COPY.copied)
  else toast.error(COPY_LINK_COPY.failed)
}
