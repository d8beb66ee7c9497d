/*
 * Shows how the saving of the theme draft stands and puts a question before its discard. The
 * status bar's discard button only opens the sheet; the sheet's confirm button is what calls the
 * editor. The editor holds the draft and its progress flags, and the one piece of state kept here
 * is whether the question is open.
 */
import { useState } from 'react'
import { normalizePageThemeConfig } from '@/features/page-look/normalize-page-theme-config'
import { getPageTheme } from '@/features/page-look/page-themes'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import { SaveStatusBar } from './controls/save-status-bar'
import { SAVE_COPY } from './theme-copy'
import type { ThemeEditor } from './use-page-theme-editor'

/** The status bar, with the question that its discard button asks. */
export function DraftStatus({ editor }: { editor: ThemeEditor }) {
  const [isAsking, setIsAsking] = useState(false)
  const { published, isPublishing, isDiscarding } = editor
  // After a confirm, the sheet closes from here only if `discardDraft` resolves to something
  // truthy. A falsy result leaves the question open, so that the owner can try again.
  return (
    <>
      <SaveStatusBar
        saveStatus={editor.saveStatus}
        hasDraft={editor.hasDraft}
        publishedName={published ? getPageTheme(normalizePageThemeConfig(published)?.key).name : undefined}
        isBusy={isPublishing || isDiscarding}
        onRetrySave={editor.retrySave}
        onDiscardRequest={() => setIsAsking(true)}
      />
      <ConfirmSheet
        open={isAsking}
        onOpenChange={setIsAsking}
        title={SAVE_COPY.discardQuestion}
        description={published ? SAVE_COPY.backToLive : SAVE_COPY.backToRecommended}
        confirmLabel={SAVE_COPY.discard}
        destructive
        pending={isDiscarding}
        onConfirm={async () => (await editor.discardDraft()) && setIsAsking(false)}
      />
    </>
  )
}
