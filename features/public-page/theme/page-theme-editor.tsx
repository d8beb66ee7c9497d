/*
 * Puts the theme editor's screen together around one `editor` object, which holds the config, the
 * save status and the publish actions. The controls change that object, and the preview is fed
 * from the same config. On wide screens a compose target opens as a panel in place of the tabs,
 * beside a preview column; on narrow ones it opens as a tray under a full-screen preview. The tab
 * and the target in force are derived at each render from what was chosen and from the current
 * theme.
 */
import { useState } from 'react'
import { flushSync } from 'react-dom'
import { useRead } from '@/core/use-read'
import type { PageThemeKey } from '@/features/page-look/page-theme-config'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/containers/tabs'
import { useMinBreakpoint } from '@/kit/foundation/breakpoints'
import type { WorkspaceOnline } from '../workspace-online'
import { workspaceOnlineApi } from '../workspace-online-api'
import { ComposeOverview } from './compose/compose-overview'
import { ComposeTargetEditor } from './compose/compose-target-editor'
import { COMPOSE_PREVIEW_FOCUS, type ComposeTarget } from './compose/compose-targets'
import type { ComposeProps } from './compose/use-compose-summary'
import { PublishButton } from './controls/publish-button'
import { DraftStatus } from './draft-status'
import { PageContentSections } from './page-content-sections'
import { FullScreenPreview } from './preview/full-screen-preview'
import { PagePreviewFrame, type PreviewSource } from './preview/page-preview-frame'
import { PreviewColumn } from './preview/preview-column'
import { PreviewPublishBar } from './preview/preview-publish-bar'
import { ReloadPreviewButton } from './preview/reload-preview-button'
import { usePreviewToken } from './preview/use-preview-token'
import { ProThemeTab } from './pro-theme-tab'
import { SAVE_COPY, THEME_COPY } from './theme-copy'
import type { ThemeSaveStatus } from './theme-editor-session'
import { type ThemeEditor, usePageThemeEditor } from './use-page-theme-editor'

type EditorTab = 'compose' | 'pro'

/**
 * A change that waits to be saved reads the same as one being saved, and `idle` shows no text.
 * `satisfies` demands an entry for each status.
 */
const TRAY_STATUS = {
  idle: undefined,
  pending: SAVE_COPY.saving,
  saving: SAVE_COPY.saving,
  saved: SAVE_COPY.saved,
  error: SAVE_COPY.failedShort,
} satisfies Record<ThemeSaveStatus, string | undefined>

/**
 * Every theme key other than `compose` belongs to the pro tab.
 */
const tabOf = (key: PageThemeKey): EditorTab => (key === 'compose' ? 'compose' : 'pro')

/** None while they load, when that fails, and for a page without a city. */
function useThemeNeighbors(workspaceId: string) {
  // An answer without a city is turned into `undefined` as well, so callers have a single case to
  // handle.
  const { data } = useRead(workspaceOnlineApi.getThemeNeighbors, workspaceId)
  return data?.city ? data : undefined
}

/**
 * Gathers what the compose overview and the target editor both need, so that they work on the same
 * values. It calls a hook for the neighbours and must therefore run at every render, whichever tab
 * is open.
 */
function useComposeProps(workspaceId: string, data: WorkspaceOnline, editor: ThemeEditor): ComposeProps {
  return {
    config: editor.config,
    content: { hasCover: Boolean(data.heroImage), galleryCount: data.galleryImages?.length ?? 0 },
    neighbors: useThemeNeighbors(workspaceId),
    logoColors: editor.brand.logoColors ?? [],
    canUndo: editor.canUndoCompose,
    onChoice: editor.setComposeChoice,
    onChoices: editor.setComposeChoices,
    onUndo: editor.undoCompose,
    // Custom colours belong to the compose theme, so a pro theme is left first and the colours are
    // applied after that.
    onCustomColors(colors) {
      if (editor.config.key !== 'compose') editor.selectTheme('compose')
      editor.applyCustomColors(colors)
    },
  }
}

interface PageThemeEditorProps {
  workspaceId: string
  data: WorkspaceOnline
  businessName: string
}

export function PageThemeEditor({ workspaceId, data, businessName }: PageThemeEditorProps) {
  const editor = usePageThemeEditor(workspaceId, data)
  const compose = useComposeProps(workspaceId, data, editor)
  // `reload` is taken out because the preview source passes it on under the name `onReload`, and
  // the narrow layout's reload button uses it too.
  const { reload, ...token } = usePreviewToken(workspaceId)
  const isWide = useMinBreakpoint('expanded')
  // The theme's key sets only the first value. Later changes of theme do not touch this state,
  // which is why `tab` is worked out anew below.
  const [chosenTab, setChosenTab] = useState(tabOf(editor.config.key))
  const [chosenTarget, setTarget] = useState<ComposeTarget | null>(null)
  const [isPreviewOpen, setIsPreviewOpen] = useState(false)

  // A discard can bring a pro theme back while the compose tab is open.
  const tab = editor.config.key === 'compose' ? chosenTab : 'pro'
  // A target counts only on the compose tab. One that is still remembered when a pro theme comes
  // back opens no panel or tray and gives the preview no focus.
  const target = tab === 'compose' ? chosenTarget : null
  // Null on narrow screens, where the target is edited in the tray instead and the tabs stay in
  // place.
  const panelTarget = isWide ? target : null

  const source: PreviewSource = {
    ...token,
    onReload: reload,
    config: editor.config,
    tagline: editor.brand.tagline,
    focusKey: target,
    focusPart: target && COMPOSE_PREVIEW_FOCUS[target],
  }
  // Without a draft there is nothing to publish, and the full-screen preview then leaves its
  // publish button out. With a draft the button is there, but disabled while `canPublish` is
  // false.
  const publish = editor.hasDraft
    ? { isPublishing: editor.isPublishing, disabled: !editor.canPublish, onPublish: editor.publish }
    : undefined

  // The two directions differ. Going to the pro tab changes no theme: the config stays on
  // `compose` until another one is selected. Going to the compose tab selects `compose` at once,
  // because `tab` is forced to `pro` for as long as the config holds a pro theme.
  function changeTab(next: EditorTab) {
    setChosenTab(next)
    setTarget(null)
    if (next === 'compose' && editor.config.key !== 'compose') editor.selectTheme('compose')
  }

  // On wide screens this only sets the target, since the preview already stands beside the
  // controls. On narrow ones it also opens the full-screen preview, and with `null` that has no
  // tray.
  function openPreview(at: ComposeTarget | null) {
    setTarget(at)
    setIsPreviewOpen(!isWide)
  }

  // The target is left as it is, so the tray keeps its contents while the preview slides away.
  const closePreview = () => setIsPreviewOpen(false)

  // The overview is hidden while the panel is open, and a hidden element cannot take the focus.
  // `flushSync` therefore brings it back into view before the query runs. `target` still holds the
  // old value in this closure, so the focus goes to the control of the target just closed.
  function closePanel() {
    flushSync(() => setTarget(null))
    document.querySelector<HTMLElement>(`[data-compose-target=${target}]`)?.focus()
  }

  // The wide and the narrow layout each have their own preview, and crossing the breakpoint
  // replaces one with the other. Within the narrow layout the frame stays mounted whether the
  // preview is open or not.
  return (
    <div className="-mt-2 flex items-start gap-8 squeezed:flex-col squeezed:items-stretch">
      <div className="flex min-w-0 flex-1 flex-col gap-3 squeezed:w-auto lg:w-104 lg:flex-none xl:w-120">
        <DraftStatus editor={editor} />
        {panelTarget && (
          <ComposeTargetEditor
            {...compose}
            variant="panel"
            target={panelTarget}
            onTargetChange={setTarget}
            onClose={closePanel}
          />
        )}
        {/* Hidden rather than removed, so that coming back from a target does not load the services again. */}
        <div hidden={panelTarget !== null} className="flex flex-col gap-6">
          <Tabs value={tab} onValueChange={changeTab} activationMode="manual" className="gap-5">
            <TabsList aria-label={THEME_COPY.kind} className="w-full">
              <TabsTrigger value="compose">{THEME_COPY.composeTab}</TabsTrigger>
              <TabsTrigger value="pro">{THEME_COPY.proThemes}</TabsTrigger>
            </TabsList>
            <TabsContent value="compose" className="text-body">
              <ComposeOverview {...compose} onEdit={openPreview} />
            </TabsContent>
            <TabsContent value="pro" className="text-body">
              <ProThemeTab editor={editor} data={data} businessName={businessName} />
            </TabsContent>
          </Tabs>
          <PageContentSections workspaceId={workspaceId} editor={editor} />
        </div>
        {!isWide && <PreviewPublishBar onPreview={() => openPreview(null)} publish={publish} />}
      </div>

      {isWide ? (
        <PreviewColumn source={source} publish={publish} />
      ) : (
        <FullScreenPreview
          open={isPreviewOpen}
          onClose={closePreview}
          actions={
            <>
              <ReloadPreviewButton onReload={reload} />
              {publish && <PublishButton {...publish} className="touch-target h-9 px-4" />}
            </>
          }
          tray={
            target && (
              <div className="shrink-0 border-t bg-canvas pb-safe">
                <ComposeTargetEditor
                  {...compose}
                  variant="tray"
                  status={TRAY_STATUS[editor.saveStatus]}
                  target={target}
                  onTargetChange={setTarget}
                  onClose={closePreview}
                />
              </div>
            )
          }
        >
          <PagePreviewFrame {...source} device="fill" className="flex-1" />
        </FullScreenPreview>
      )}
    </div>
  )
}
