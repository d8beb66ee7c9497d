import { createStore, type StoreApi } from 'zustand'
import { reasonOr, tellFailure } from '@/core/api/tell-failure'
import { sameJson } from '@/core/same-json'
import { type ComposeChoices, readComposeChoices } from '@/features/page-look/compose-choices'
import type {
  PageSectionKey,
  PageThemeColors,
  PageThemeConfig,
  PageThemeKey,
  PageThemeSettings,
} from '@/features/page-look/page-theme-config'
import { toast } from '@/kit/feedback/toast'
import { queueThemeWrite } from '../client/theme-write-queue'
import type { WorkspaceOnlineTheme } from '../workspace-online'
import { workspaceOnlineApi } from '../workspace-online-api'
import { canonicalPageThemeConfig, initialPageThemeConfig, type ThemeRecord } from './editor-config'
import { SAVE_COPY } from './theme-copy'
import {
  withComposeChoices,
  withCustomColor,
  withCustomColors,
  withFeatured,
  withOption,
  withPalette,
  withSectionHidden,
  withSectionMoved,
} from './theme-edits'

export type ThemeSaveStatus = 'idle' | 'pending' | 'saving' | 'saved' | 'error'

interface ThemeEditState {
  config: PageThemeConfig
  revision: number
  /** Edited since the start or the last discard; a save does not clear it. */
  dirty: boolean
}

interface ThemeEditorState extends ThemeEditState {
  /** The highest revision handed to a save, a publish or a discard. It only grows. */
  sentRevision: number
  /** The server's latest answer. */
  theme: WorkspaceOnlineTheme
  saveStatus: ThemeSaveStatus
  isPublishing: boolean
  isDiscarding: boolean
  /** The composed looks that were left, with the owner's own colours. Newest last. */
  undoStack: (PageThemeSettings | undefined)[]
}

const AUTOSAVE_DELAY_MS = 800
const UNDO_DEPTH = 30

export const hasUnsentEdit = ({ dirty, revision, sentRevision }: ThemeEditorState) => dirty && revision > sentRevision

/**
 * One visit to the editor. Edits show at once and become the server's draft after a quiet moment; every write goes
 * through one queue, so the look that was asked for last is the one that the server keeps.
 */
export class ThemeEditorSession {
  readonly store: StoreApi<ThemeEditorState>
  readonly #workspaceId: string
  readonly #record: ThemeRecord
  #autosave?: ReturnType<typeof setTimeout>

  constructor(workspaceId: string, record: ThemeRecord) {
    this.#workspaceId = workspaceId
    this.#record = record
    this.store = createStore<ThemeEditorState>()(() => ({
      config: initialPageThemeConfig(record),
      revision: 0,
      dirty: false,
      sentRevision: 0,
      theme: record.theme,
      saveStatus: 'idle',
      isPublishing: false,
      isDiscarding: false,
      undoStack: [],
    }))
  }

  get #state() {
    return this.store.getState()
  }

  get #config() {
    return this.#state.config
  }

  selectTheme = (key: PageThemeKey) => this.#edit({ ...this.#config, key })
  selectPalette = (id: string) => this.#edit(withPalette(this.#config, id))
  setCustomColor = (slot: string, hex: string) => this.#edit(withCustomColor(this.#config, slot, hex))
  applyCustomColors = (colors: PageThemeColors) => this.#edit(withCustomColors(this.#config, colors))
  setOption = (key: string, value: string | boolean) => this.#edit(withOption(this.#config, key, value))
  setFeatured = (ids: string[]) => this.#edit(withFeatured(this.#config, ids))
  setSectionHidden = (key: PageSectionKey, hidden: boolean) => this.#edit(withSectionHidden(this.#config, key, hidden))
  moveSection = (key: PageSectionKey, delta: number) => this.#edit(withSectionMoved(this.#config, key, delta))
  setSeasonal = (seasonal: boolean) => this.#edit({ ...this.#config, seasonal })
  setHideBranding = (hideBranding: boolean) => this.#edit({ ...this.#config, hideBranding })

  setComposeChoice = (axis: keyof ComposeChoices, value: string) => {
    const choices = readComposeChoices(this.#config.settings.compose)
    if (choices[axis] === value && this.#config.key === 'compose') return
    this.#edit(withComposeChoices(this.#config, { ...choices, [axis]: value }))
  }

  setComposeChoices = (choices: ComposeChoices) => {
    const left = this.#config.settings.compose
    this.store.setState({ undoStack: [...this.#state.undoStack, left].slice(-UNDO_DEPTH) })
    this.#edit(withComposeChoices(this.#config, choices))
  }

  undoCompose = () => {
    const { undoStack } = this.#state
    if (undoStack.length === 0) return
    this.store.setState({ undoStack: undoStack.slice(0, -1) })
    const settings = { ...this.#config.settings, compose: undoStack.at(-1) }
    this.#edit({ ...this.#config, key: 'compose', settings })
  }

  retrySave = () => this.#save()

  publish = async () => {
    const { config } = this.#handOver()
    this.store.setState({ isPublishing: true })
    try {
      const theme = await this.#enqueue(() => workspaceOnlineApi.publishTheme(this.#workspaceId, config))
      this.store.setState({ theme, saveStatus: 'idle' })
      toast.success(SAVE_COPY.published)
    } catch (error) {
      tellFailure(error, reasonOr(SAVE_COPY.publishFailed))
      // The newest look, not the one that failed: that would overwrite an edit made in the meantime.
      this.#save()
    } finally {
      this.store.setState({ isPublishing: false })
    }
  }

  discardDraft = async () => {
    this.#handOver()
    this.store.setState({ isDiscarding: true })
    try {
      const theme = await this.#enqueue(() => workspaceOnlineApi.discardThemeDraft(this.#workspaceId))
      this.#startFrom({ ...theme, draft: null })
      toast.success(SAVE_COPY.discarded)
      return true
    } catch (error) {
      tellFailure(error, reasonOr(SAVE_COPY.discardFailed))
      // The look stays on screen as the draft, but its autosave was called off, or only the answer was lost.
      this.#save()
      return false
    } finally {
      this.store.setState({ isDiscarding: false })
    }
  }

  /** Takes over the look that another device has stored meanwhile: the next edit here would undo it. */
  refresh = async () => {
    const before = this.#state
    if (hasUnsentEdit(before) || before.saveStatus === 'error') return
    const page = await workspaceOnlineApi.get(this.#workspaceId).catch(() => null)
    if (!page || this.#state !== before) return
    const { draft, published } = before.theme
    if (!sameJson([page.theme.draft, page.theme.published], [draft, published])) this.#startFrom(page.theme)
  }

  /** Sends what the server still lacks. A save that has failed, or is about to, gets one more try. */
  leave = () => {
    if (hasUnsentEdit(this.#state)) return this.#save()
    void this.#enqueue(async () => this.#state.saveStatus === 'error' && this.#save())
  }

  #startFrom(theme: WorkspaceOnlineTheme) {
    const config = initialPageThemeConfig({ ...this.#record, theme })
    this.store.setState({ theme, config, revision: this.#state.revision + 1, dirty: false, saveStatus: 'idle' })
  }

  #edit(config: PageThemeConfig) {
    this.store.setState({ config, revision: this.#state.revision + 1, dirty: true, saveStatus: 'pending' })
    clearTimeout(this.#autosave)
    this.#autosave = setTimeout(() => hasUnsentEdit(this.#state) && this.#save(), AUTOSAVE_DELAY_MS)
  }

  /** Takes the working look for a write, after which the autosave leaves it alone. */
  #handOver() {
    const { config, revision } = this.#state
    this.store.setState({ sentRevision: revision })
    return { config: canonicalPageThemeConfig(config), revision }
  }

  #save() {
    const { config, revision } = this.#handOver()
    const report = (saveStatus: ThemeSaveStatus) => {
      if (revision === this.#state.revision) this.store.setState({ saveStatus })
    }
    report('saving')
    void this.#enqueue(async () => {
      try {
        this.store.setState({ theme: await workspaceOnlineApi.saveThemeDraft(this.#workspaceId, config) })
        report('saved')
      } catch {
        report('error')
      }
    })
  }

  #enqueue<Result>(task: () => Promise<Result>) {
    return queueThemeWrite(this.#workspaceId, task)
  }
}
