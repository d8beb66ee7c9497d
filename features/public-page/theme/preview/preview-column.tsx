/*
 * Sets the preview frame under a header with the device switch, reload, a link to a new tab and,
 * if given, the publish button. One source object feeds it all: the frame takes the whole of it,
 * while the header uses its onReload and previewUrl. The chosen device is the only state held
 * here.
 */
import { ExternalLink, Monitor, Smartphone } from 'lucide-react'
import { useState } from 'react'
import { Button } from '@/kit/actions/button'
import { Tabs, TabsList, TabsTrigger } from '@/kit/containers/tabs'
import { PublishButton, type PublishButtonProps } from '../controls/publish-button'
import { PREVIEW_COPY } from '../theme-copy'
import { PagePreviewFrame, type PreviewSource } from './page-preview-frame'
import type { PreviewDevice } from './preview-layout'
import { ReloadPreviewButton } from './reload-preview-button'

/** The preview beside the controls of a wide screen. */
export function PreviewColumn({ source, publish }: { source: PreviewSource; publish?: PublishButtonProps }) {
  // The tabs offer the phone and the desktop, never 'fill'. A switch reaches the frame as a prop
  // and leaves frameKey alone, so the loaded page stays.
  const [device, setDevice] = useState<PreviewDevice>('mobile')
  // The link appears only once there is an address. The tab it opens is not the frame's window, so
  // the messages that carry unsaved edits into the frame do not reach it.
  return (
    <section
      aria-label={PREVIEW_COPY.title}
      className="sticky top-22 flex h-[calc(100dvh-7rem)] min-h-128 min-w-0 flex-1 flex-col gap-4 squeezed:static squeezed:flex-none"
    >
      <div className="flex flex-wrap items-center justify-end gap-x-1 gap-y-2">
        <div className="me-auto whitespace-nowrap">
          <h2 className="font-bold text-control">{PREVIEW_COPY.title}</h2>
          <p className="text-ink-2 text-micro">{PREVIEW_COPY.private}</p>
        </div>
        <Tabs value={device} onValueChange={setDevice}>
          <TabsList aria-label={PREVIEW_COPY.size}>
            <TabsTrigger value="mobile" aria-label={PREVIEW_COPY.mobile} className="px-2.5">
              <Smartphone />
            </TabsTrigger>
            <TabsTrigger value="desktop" aria-label={PREVIEW_COPY.desktop} className="px-2.5">
              <Monitor />
            </TabsTrigger>
          </TabsList>
        </Tabs>
        <ReloadPreviewButton onReload={source.onReload} />
        {source.previewUrl && (
          <Button asChild variant="ghost" size="icon-sm">
            <a
              href={source.previewUrl}
              target="_blank"
              rel="noopener noreferrer"
              aria-label={PREVIEW_COPY.newTab}
              title={PREVIEW_COPY.newTabTip}
            >
              <ExternalLink className="rtl:-scale-x-100" />
            </a>
          </Button>
        )}
        {publish && <PublishButton {...publish} className="ms-1" />}
      </div>
      <PagePreviewFrame {...source} device={device} className="flex-1" />
    </section>
  )
}
