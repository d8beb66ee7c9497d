/*
 * Compresses a picked photo with the settings of its purpose, then hands it to the upload call of
 * that purpose, together with the colours found in it when it is a logo.
 */
import { extractImageColors } from '@/features/page-look/extract-image-colors'
import {
  compressImage,
  GALLERY_IMAGE_COMPRESSION_OPTIONS,
  HERO_IMAGE_COMPRESSION_OPTIONS,
  type ImageCompressionOptions,
  LOGO_IMAGE_COMPRESSION_OPTIONS,
} from '@/features/public-page/compress-image'
import { uploadGalleryImage, uploadHeroImage, uploadLogo } from '@/features/public-page/workspace-online-api'
import type { PhotoPurpose } from '../model/photo-request'

const COMPRESSION = {
  hero: HERO_IMAGE_COMPRESSION_OPTIONS,
  logo: LOGO_IMAGE_COMPRESSION_OPTIONS,
  gallery: GALLERY_IMAGE_COMPRESSION_OPTIONS,
} satisfies Record<PhotoPurpose, ImageCompressionOptions>

/** Puts a picked file onto the public page as it is, without a crop. */
export async function uploadRequestedPhoto(workspaceId: string, purpose: PhotoPurpose, picked: File) {
  // Colours are read from the picked file, not the compressed one, so both jobs can run side by
  // side. If either fails, nothing is uploaded.
  const [file, colors] = await Promise.all([
    compressImage(picked, COMPRESSION[purpose]),
    purpose === 'logo' ? extractImageColors(picked) : [],
  ])
  const upload = { hero: uploadHeroImage, logo: uploadLogo, gallery: uploadGalleryImage }[purpose]
  await upload(workspaceId, file, colors)
}
