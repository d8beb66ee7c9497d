/*
 * Draws the publish button, whose label and busy state follow isPublishing, while the parent
 * decides when it is disabled.
 */
import { Button } from '@/kit/actions/button'
import { SAVE_COPY } from '../theme-copy'

export interface PublishButtonProps {
  isPublishing: boolean
  disabled: boolean
  onPublish: () => void
  className?: string
}

export const PublishButton = ({ isPublishing, onPublish, ...props }: PublishButtonProps) => (
  <Button busy={isPublishing} onClick={onPublish} {...props}>
    {isPublishing ? SAVE_COPY.publishing : SAVE_COPY.publish}
  </Button>
)
