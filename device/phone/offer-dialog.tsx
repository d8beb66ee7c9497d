/*
 * Shows an offer with one button to accept it and one to put it off. The parent holds the open
 * state and gets the choice through the callbacks; closing in another way is reported as putting
 * off. The dialog changes nothing by itself, so the parent has to turn `open` off after either
 * answer.
 */
import { Button } from '@/kit/actions/button'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'

const OFFER_COPY = { later: 'بعداً' }

interface OfferDialogProps {
  open: boolean
  title: string
  /** Its line breaks are kept. */
  description: string
  acceptLabel: string
  /**
   * Accepting does not pass through `onLater`, so this callback has to see to the closing as well.
   */
  onAccept: () => void
  /** Also for every other way of closing. */
  onLater: () => void
}

/** Something that the app proposes by itself, and that may be put off. */
export function OfferDialog({ open, title, description, acceptLabel, onAccept, onLater }: OfferDialogProps) {
  return (
    <ResponsiveDialog open={open} onOpenChange={(isOpen) => isOpen || onLater()}>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{title}</ResponsiveDialogTitle>
        </ResponsiveDialogHeader>
        <ResponsiveDialogDescription className="whitespace-pre-line text-body">
          {description}
        </ResponsiveDialogDescription>
        <ResponsiveDialogFooter>
          <Button onClick={onAccept}>{acceptLabel}</Button>
          <Button variant="neutral" onClick={onLater}>
            {OFFER_COPY.later}
          </Button>
        </ResponsiveDialogFooter>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
