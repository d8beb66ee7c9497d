/*
 * Shows a row of suggested questions and changes on a page, and hands the tapped one to the
 * assistant's panel. The row draws what `useVorliChips` returns once the chips and the page's
 * automation keys are known. A tap first looks up the session for the workspace, then opens the
 * panel with the chip's text, that session and the place the tap came from.
 */
import { loadOnTap } from '@/core/lazy-part'
import { usePath } from '@/core/router'
import { selectedWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import type { AgentChip } from '../model/chips'
import { VorliMark } from '../vorli-mark'
import { originOf, useVorliPanelStore } from '../vorli-panel-store'
import { useVorliPageChipsStore } from './chips-store'
import { type BuiltInChips, useVorliChips } from './use-chips'

const CHIP_ROW_COPY = { name: 'پرسیدن از راهنما', caption: 'از راهنما بپرسید' }

/**
 * Kept outside the component, so one look-up holds back the chips of every row, and a row that
 * mounts again does not forget it.
 */
let isLookingUp = false

async function ask({ text, action }: AgentChip, chip: Element) {
  // Nothing shows while the conversation is looked up, and a second tap would send the question twice.
  if (isLookingUp) return
  isLookingUp = true
  // Both are read before the first await: the chip may have left the page afterwards, and the
  // workspace is needed for the comparison below.
  const origin = originOf(chip)
  const workspaceId = selectedWorkspaceId()
  // Fetched only now: the look-up brings the assistant's whole client, which a page with chips does without.
  const lookUp = await loadOnTap(() => import('../find-chip-session-id'))
  const sessionId = await lookUp?.findChipSessionId(workspaceId)
  isLookingUp = false
  // Nothing opens when the module did not load, or when another workspace was chosen meanwhile,
  // since the session was looked up for the first one.
  if (!lookUp || workspaceId !== selectedWorkspaceId()) return
  // The action is itself the key: a question passes `{ send: text }` and a change `{ draft: text
  // }`.
  useVorliPanelStore.getState().openPanel({ [action]: text, sessionId, origin })
}

export interface ChipRowProps {
  className?: string
}

export function ChipRow({ className, builtInChips }: ChipRowProps & { builtInChips: BuiltInChips }) {
  const { context, isLoading } = useVorliChips(usePath(), builtInChips)
  // Only null holds the row back. Undefined means that no page publishes keys, so there is nothing
  // to wait for. Without the wait, a change could show and then vanish once its automation proves
  // to be on.
  const awaitsKeys = useVorliPageChipsStore((state) => state.enabledAutomationKeys === null)
  if (isLoading || awaitsKeys || context.chips.length === 0) return null

  return (
    <section
      data-slot="page-chip-row"
      aria-label={CHIP_ROW_COPY.name}
      className={cn('flex min-w-0 animate-fade-in flex-col gap-1', className)}
    >
      <p className="flex items-center gap-1.5 text-caption text-ink-2">
        <VorliMark size={16} animated={false} />
        {CHIP_ROW_COPY.caption}
      </p>
      {/* A mouse cannot scroll sideways without a bar, so for one the row wraps. */}
      <div className="no-scrollbar -mx-1 flex gap-2 overflow-x-auto overscroll-x-contain p-1 pointer-fine:flex-wrap max-sm:-mx-4 max-sm:scroll-px-4 max-sm:px-4">
        {context.chips.map((chip) => (
          <Button
            key={chip.text}
            type="button"
            variant="outline"
            size="sm"
            className="font-medium"
            onClick={({ currentTarget }) => ask(chip, currentTarget)}
          >
            {chip.text}
          </Button>
        ))}
      </div>
    </section>
  )
}
