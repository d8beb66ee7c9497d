/*
 * Lets the workspace upload, replace or delete its logo, and shows the colours drawn from it. A
 * picked file is cropped to a square, then compressed while its colours are extracted, and both
 * results go to the server in one upload. The parent holds the brand; this editor reports a
 * complete new one after each write and renders whatever comes back through its props. Logo and
 * colours thus change together.
 */
import { ImagePlusIcon } from 'lucide-react'
import { useRef, useState } from 'react'
import { extractImageColors } from '@/features/page-look/extract-image-colors'
import { Button } from '@/kit/actions/button'
import { HiddenFileInput } from '@/kit/forms/hidden-file-input'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import { unlessGone } from '../client/known-failures'
import { compressImage, LOGO_IMAGE_COMPRESSION_OPTIONS } from '../compress-image'
import { BusyLine, BusyVeil } from '../pictures/busy-marks'
import { CHECKERBOARD } from '../pictures/checkerboard'
import { type CropRules, useCropFlow } from '../pictures/use-crop-flow'
import { LOGO_TYPES, type PageBrand } from '../workspace-online'
import { uploadLogo, workspaceOnlineApi } from '../workspace-online-api'
import { BRAND_COPY, LOGO_COPY } from './brand-copy'
import { LogoColors } from './logo-colors'
import { PictureButtons } from './picture-buttons'
import { useBrandWrite } from './use-brand-write'

/**
 * The crop is written as PNG, which can keep a transparent background. Its largest side is the
 * limit that compression uses too, so the crop is not made bigger than what will be kept.
 */
const LOGO_RULES: CropRules = {
  types: LOGO_TYPES,
  wrongType: LOGO_COPY.wrongType,
  tooLarge: BRAND_COPY.tooLarge,
  aspectRatio: 1,
  outputType: 'image/png',
  maxOutputSize: LOGO_IMAGE_COMPRESSION_OPTIONS.maxSide,
}

interface LogoEditorProps {
  workspaceId: string
  brand: PageBrand
  onChange: (brand: PageBrand) => void
}

export function LogoEditor({ workspaceId, brand, onChange }: LogoEditorProps) {
  // The colours may be missing as well as empty; the swatches are left out in both cases.
  const { logo, logoColors } = brand
  const picker = useRef<HTMLInputElement>(null)
  const crop = useCropFlow(LOGO_RULES)
  const upload = useBrandWrite(LOGO_COPY.notSaved)
  const deletion = useBrandWrite(LOGO_COPY.notDeleted)
  const [isAsking, setAsking] = useState(false)
  // One flag for both writes, so a logo can't be replaced while it is being deleted, or the other
  // way round.
  const isBusy = upload.busy || deletion.busy
  const openPicker = () => picker.current?.click()

  const save = (cropped: File) =>
    upload.run(LOGO_COPY.saved, async () => {
      // The time in the name gives uploads made at different moments different names, such as
      // logo-1700000000000.png. The extension matches the output type set in the crop rules.
      const named = new File([cropped], `logo-${Date.now()}.png`, { type: cropped.type })
      // The two jobs don't depend on each other: colours are read from the crop itself, not from
      // the compressed file. If either fails, nothing is uploaded.
      const [file, colors] = await Promise.all([
        compressImage(named, LOGO_IMAGE_COMPRESSION_OPTIONS),
        extractImageColors(cropped),
      ])
      // Takes the whole brand from the answer, so the logo and its colours arrive in one change.
      onChange((await uploadLogo(workspaceId, file, colors)).brand)
    })

  const remove = () =>
    deletion.run(LOGO_COPY.deleted, async () => {
      const theme = await workspaceOnlineApi.deleteLogo(workspaceId).catch(unlessGone)
      // When no theme comes back, as can happen after a failure that unlessGone lets pass, the
      // brand is rebuilt here: logo null, colours empty, everything else, such as the tagline,
      // kept.
      onChange(theme?.brand ?? { ...brand, logo: null, logoColors: [] })
      // Comes last, so the question stays open when the deletion fails.
      setAsking(false)
    })

  return (
    <div className="relative flex flex-col gap-4">
      <HiddenFileInput
        ref={picker}
        id="logo-upload"
        accept="image/png,image/jpeg,image/webp"
        aria-label={logo ? LOGO_COPY.pickerAgain : LOGO_COPY.picker}
        disabled={isBusy}
        onPick={(file) => crop.pick(file, save)}
      />
      {logo ? (
        <div className="flex items-center gap-4 large-text:flex-wrap">
          <div className={`relative size-32 shrink-0 overflow-hidden rounded-xl shadow-card ${CHECKERBOARD}`}>
            <img src={logo} alt={LOGO_COPY.alt} className="size-full object-contain" />
            {upload.busy && <BusyVeil />}
          </div>
          <div className="flex flex-col gap-2">
            <PictureButtons
              copy={LOGO_COPY}
              className="flex-col items-start"
              disabled={isBusy}
              onReplace={openPicker}
              onDelete={() => setAsking(true)}
            />
            {upload.busy && <BusyLine>{LOGO_COPY.uploading}</BusyLine>}
          </div>
        </div>
      ) : (
        <Button type="button" variant="tonal" className="self-start" busy={upload.busy} onClick={openPicker}>
          {!upload.busy && <ImagePlusIcon data-icon="inline-start" />}
          {upload.busy ? LOGO_COPY.uploading : LOGO_COPY.upload}
        </Button>
      )}
      {logoColors?.length ? <LogoColors colors={logoColors} /> : null}

      {crop.dialog}
      <ConfirmSheet
        open={isAsking}
        onOpenChange={setAsking}
        title={LOGO_COPY.deleteTitle}
        description={LOGO_COPY.deleteText}
        confirmLabel={LOGO_COPY.delete}
        destructive
        onConfirm={remove}
      />
    </div>
  )
}
