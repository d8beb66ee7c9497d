/*
 * An icon button that hands a press to onReload; with no visible text, its name comes from the
 * aria-label.
 */
import { RefreshCw } from 'lucide-react'
import { Button } from '@/kit/actions/button'
import { PREVIEW_COPY } from '../theme-copy'

export const ReloadPreviewButton = ({ onReload }: { onReload: () => void }) => (
  <Button
    variant="ghost"
    size="icon-sm"
    aria-label={PREVIEW_COPY.reload}
    title={PREVIEW_COPY.reloadTip}
    onClick={onReload}
  >
    <RefreshCw />
  </Button>
)
