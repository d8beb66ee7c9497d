/*
 * Opens one news item in a responsive dialog. The parent owns the state: an item opens it, null
 * closes it, and closing from inside is only reported through onOpenChange.
 */
import {
  ResponsiveDialog,
  ResponsiveDialogBody,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { useHeldWhileClosed } from '@/kit/overlays/use-held-while-closed'
import type { NewsItem } from '../news-item'
import { NewsContent, NewsLinkButton, NewsMeta } from './news-pieces'

interface NewsDrawerProps {
  item: NewsItem | null
  /**
   * The parent has to set the item to null when told false, or the dialog stays open.
   */
  onOpenChange: (open: boolean) => void
}

export function NewsDrawer({ item, onOpenChange }: NewsDrawerProps) {
  // Content is drawn from this held copy and openness from the item itself, so the text need not
  // vanish the moment the item becomes null. The meta line gets the copy with seen set to true,
  // whatever the item says.
  const shown = useHeldWhileClosed(item !== null, item)
  return (
    <ResponsiveDialog open={item !== null} onOpenChange={onOpenChange}>
      {shown && (
        <ResponsiveDialogContent>
          <ResponsiveDialogHeader>
            <ResponsiveDialogTitle>{shown.title}</ResponsiveDialogTitle>
            <ResponsiveDialogDescription>
              <NewsMeta item={{ ...shown, seen: true }} />
            </ResponsiveDialogDescription>
          </ResponsiveDialogHeader>
          <ResponsiveDialogBody className="flex flex-col gap-4">
            <NewsContent item={shown} />
          </ResponsiveDialogBody>
          {shown.linkUrl && (
            <ResponsiveDialogFooter>
              <NewsLinkButton href={shown.linkUrl} kind={shown.kind} />
            </ResponsiveDialogFooter>
          )}
        </ResponsiveDialogContent>
      )}
    </ResponsiveDialog>
  )
}
