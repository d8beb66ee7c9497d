/*
 * Draws a pair of buttons that keep no state of their own. Each reports a click to its callback,
 * and the single `disabled` flag locks both, so neither action can start while the caller has the
 * other under way and sets it.
 */
import { Trash2Icon, UploadIcon } from 'lucide-react'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'

interface PictureButtonsProps {
  copy: { replace: string; delete: string }
  disabled: boolean
  onReplace: () => void
  onDelete: () => void
  className?: string
}

/** Replace and delete, for a picture that is there. */
export function PictureButtons({ copy, disabled, onReplace, onDelete, className }: PictureButtonsProps) {
  return (
    <div className={cn('flex flex-wrap gap-2', className)}>
      <Button type="button" variant="neutral" disabled={disabled} onClick={onReplace}>
        <UploadIcon data-icon="inline-start" />
        {copy.replace}
      </Button>
      <Button type="button" variant="text" className="text-danger" disabled={disabled} onClick={onDelete}>
        <Trash2Icon data-icon="inline-start" />
        {copy.delete}
      </Button>
    </div>
  )
}
