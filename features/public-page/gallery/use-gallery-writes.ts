import { useState } from 'react'
import { tellFailure } from '@/core/api/tell-failure'
import { toast } from '@/kit/feedback/toast'
import { useSave } from '@/shell/base/use-save'
import { unlessGone } from '../client/known-failures'
import { compressImage, GALLERY_IMAGE_COMPRESSION_OPTIONS } from '../compress-image'
import { PICTURE_COPY } from '../pictures/picture-copy'
import { uploadGalleryImage, workspaceOnlineApi } from '../workspace-online-api'
import { GALLERY_COPY } from './gallery-copy'

/** Adds, replaces and deletes photos. `show` gets the server's list after every step that changed it. */
export function useGalleryWrites(workspaceId: string, show: (photos: string[]) => void) {
  const { busy: uploading, save } = useSave({ toastText: GALLERY_COPY.notUploaded })
  const [deleting, setDeleting] = useState<string | null>(null)

  async function deleteQuietly(key: string) {
    setDeleting(key)
    try {
      const left = await workspaceOnlineApi.deleteGalleryImage(workspaceId, key).catch(unlessGone)
      show(left ?? (await workspaceOnlineApi.getGallery(workspaceId)))
      return true
    } catch (error) {
      tellFailure(error, GALLERY_COPY.notDeleted)
      return false
    } finally {
      setDeleting(null)
    }
  }

  /** The replaced photo goes only once the new one is confirmed, so that no failure loses it. */
  const upload = (cropped: File, replaced: string | null) =>
    save(async () => {
      const photo = await compressImage(cropped, GALLERY_IMAGE_COMPRESSION_OPTIONS).catch(() => null)
      if (!photo) return void toast.error(PICTURE_COPY.notPrepared)
      show((await uploadGalleryImage(workspaceId, photo)).gallery)
      if (!replaced) toast.success(GALLERY_COPY.added)
      else if (await deleteQuietly(replaced)) toast.success(GALLERY_COPY.replaced)
    })

  /** Resolves with whether the photo is gone. */
  async function remove(key: string) {
    const isGone = await deleteQuietly(key)
    if (isGone) toast.success(GALLERY_COPY.deleted)
    return isGone
  }

  return { uploading, deleting, upload, remove }
}
