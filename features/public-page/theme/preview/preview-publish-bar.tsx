/*
 * Floats the preview button, and the publish button if its props are given, over the bottom edge
 * of the screen.
 */
import { Eye } from 'lucide-react'
import { Button } from '@/kit/actions/button'
import { measureBottomBar } from '@/kit/chrome/bottom-bars'
import { PublishButton, type PublishButtonProps } from '../controls/publish-button'
import { PREVIEW_COPY } from '../theme-copy'

export function PreviewPublishBar({ onPreview, publish }: { onPreview: () => void; publish?: PublishButtonProps }) {
  // The spacer keeps the end of the content clear of the fixed bar, which takes no room itself.
  // The full-width strip lets pointer events through to what lies beneath, and the pill inside
  // takes them back for its buttons.
  return (
    <>
      <div data-slot="bar-spacer" className="h-24" />
      <div
        ref={measureBottomBar}
        className="pointer-events-none fixed inset-x-0 bottom-0 z-40 flex justify-center pb-[calc(env(safe-area-inset-bottom)+1rem)]"
      >
        <div className="pointer-events-auto flex gap-1.5 rounded-full bg-surface/85 p-1.5 shadow-overlay backdrop-blur-md large-text:flex-col-reverse large-text:rounded-card">
          <Button variant="neutral" onClick={onPreview}>
            <Eye data-icon="inline-start" />
            {PREVIEW_COPY.title}
          </Button>
          {publish && <PublishButton {...publish} />}
        </div>
      </div>
    </>
  )
}
