/*
 * Lets the workspace choose, replace or delete the main image of its public page, and previews it
 * in the page's own look. A picked file goes through the crop dialog, then compression, then the
 * upload, and the stored address from the server's answer is passed to the parent. The picture is
 * not kept in state here: the preview follows the heroImage prop, so it changes only when the
 * parent takes over the reported value. Without a picture, placeholder art in the theme's style is
 * shown with an upload button on it.
 */
import { ImagePlusIcon } from 'lucide-react'
import { useRef, useState } from 'react'
import type { PageThemeConfig } from '@/features/page-look/page-theme-config'
import { getPageTheme } from '@/features/page-look/page-themes'
import { PagePlaceholderArt } from '@/kit/art/page-placeholder-art'
import { Spinner } from '@/kit/feedback/spinner'
import { HiddenFileInput } from '@/kit/forms/hidden-file-input'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import { unlessGone } from '../client/known-failures'
import { compressImage, HERO_IMAGE_COMPRESSION_OPTIONS } from '../compress-image'
import { BusyVeil } from '../pictures/busy-marks'
import { PICTURE_COPY } from '../pictures/picture-copy'
import { type CropRules, useCropFlow } from '../pictures/use-crop-flow'
import { PHOTO_TYPES } from '../workspace-online'
import { getImageUrl, uploadHeroImage, workspaceOnlineApi } from '../workspace-online-api'
import { BRAND_COPY, HERO_COPY } from './brand-copy'
import { PageThemeSurface } from './page-theme-surface'
import { PictureButtons } from './picture-buttons'
import { useBrandWrite } from './use-brand-write'

/**
 * The ratio equals that of the preview box below, so a cropped picture fills it without losing its
 * edges.
 */
const HERO_RULES: CropRules = {
  types: PHOTO_TYPES,
  wrongType: PICTURE_COPY.notAPhoto,
  tooLarge: BRAND_COPY.tooLarge,
  aspectRatio: 4 / 3,
}

interface HeroImageEditorProps {
  workspaceId: string
  heroImage: string | null
  themeConfig: PageThemeConfig | null
  onChange: (heroImage: string | null) => void
}

export function HeroImageEditor({ workspaceId, heroImage, themeConfig, onChange }: HeroImageEditorProps) {
  const picker = useRef<HTMLInputElement>(null)
  const crop = useCropFlow(HERO_RULES)
  // Upload and deletion are tracked apart because each has its own failure text, and only an
  // upload puts a veil or spinner on the preview.
  const upload = useBrandWrite(HERO_COPY.notSaved)
  const deletion = useBrandWrite(HERO_COPY.notDeleted)
  const [isAsking, setAsking] = useState(false)
  const address = getImageUrl(heroImage)
  // Either write locks the file input and the buttons, so an upload and a deletion can't be
  // started over each other.
  const isBusy = upload.busy || deletion.busy
  // The file input is hidden, so the visible buttons open it by clicking it through the ref.
  const openPicker = () => picker.current?.click()

  const save = (cropped: File) =>
    upload.run(HERO_COPY.saved, async () => {
      // Compression belongs to the same run as the upload, so the editor is already busy while it
      // works, and a failure there stops the upload.
      const photo = await compressImage(cropped, HERO_IMAGE_COMPRESSION_OPTIONS)
      // The parent gets the value that the server stored, not the local file.
      onChange((await uploadHeroImage(workspaceId, photo)).heroImage)
    })

  const remove = () =>
    deletion.run(HERO_COPY.deleted, async () => {
      // A failure that unlessGone lets pass is treated like a deletion that worked, so a picture
      // already gone from the server disappears here too.
      await workspaceOnlineApi.deleteHeroImage(workspaceId).catch(unlessGone)
      onChange(null)
      // Reached only after the deletion went through; a failure before this leaves the question
      // open for another try.
      setAsking(false)
    })

  return (
    <div className="relative flex flex-col gap-3">
      <HiddenFileInput
        ref={picker}
        accept="image/jpeg,image/png,image/gif,image/webp"
        aria-label={address ? HERO_COPY.pickerAgain : HERO_COPY.picker}
        disabled={isBusy}
        onPick={(file) => crop.pick(file, save)}
      />
      <PageThemeSurface
        config={themeConfig}
        className="relative aspect-4/3 max-w-md overflow-hidden rounded-card bg-background shadow-card"
      >
        {address ? (
          <>
            <img src={address} alt={HERO_COPY.alt} className="absolute inset-0 size-full object-cover" />
            {upload.busy && <BusyVeil />}
          </>
        ) : (
          <>
            <PagePlaceholderArt look={getPageTheme(themeConfig?.key).placeholderLook} animated />
            <button
              type="button"
              disabled={isBusy}
              onClick={openPicker}
              className="focus-inset absolute inset-0 flex items-center justify-center rounded-card"
            >
              <span className="icons-5 flex h-12 items-center gap-2 rounded-full bg-black/65 px-5 text-control text-white backdrop-blur-md">
                {upload.busy ? <Spinner aria-hidden /> : <ImagePlusIcon />}
                {upload.busy ? HERO_COPY.uploading : HERO_COPY.upload}
              </span>
            </button>
          </>
        )}
      </PageThemeSurface>
      {address ? (
        <PictureButtons copy={PICTURE_COPY} disabled={isBusy} onReplace={openPicker} onDelete={() => setAsking(true)} />
      ) : (
        <p className="text-caption text-ink-2">{HERO_COPY.placeholder}</p>
      )}

      {crop.dialog}
      <ConfirmSheet
        open={isAsking}
        onOpenChange={setAsking}
        title={HERO_COPY.deleteTitle}
        description={HERO_COPY.deleteText}
        confirmLabel={PICTURE_COPY.delete}
        destructive
        onConfirm={remove}
      />
    </div>
  )
}
