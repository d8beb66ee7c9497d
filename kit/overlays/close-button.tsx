/*
 * Draws an icon button labelled for closing; the caller supplies the click, and its props can
 * replace the presets.
 */
import { XIcon } from 'lucide-react'
import type { ComponentProps } from 'react'
import { Button } from '@/kit/actions/button'
import { OVERLAY_COPY } from './overlay-copy'

export function CloseButton(props: ComponentProps<typeof Button>) {
  return (
    <Button type="button" variant="outline" size="icon-sm" aria-label={OVERLAY_COPY.close} {...props}>
      <XIcon strokeWidth={2} />
    </Button>
  )
}
