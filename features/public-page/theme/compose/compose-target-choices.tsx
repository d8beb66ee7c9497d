/*
 * Renders the choices for one compose target: whole presets, palettes, or the values of a single
 * axis. ComposeTargetChoices derives the summary from the config and hands it to one of three
 * components, which share the Chips row. None of them stores a selection: a pick goes out through
 * a callback, and the pressed chip moves once the parent passes a changed config back. The inTray
 * flag turns wrapping rows into one line that scrolls sideways.
 */
import type { ReactNode } from 'react'
import {
  COMPOSE_PRESETS,
  type ComposeAxis,
  getComposeChoiceBlocker,
  getComposeOption,
} from '@/features/page-look/compose-choices'
import { CUSTOM_PALETTE_ID } from '@/features/page-look/page-theme-config'
import { ToggleGroup, ToggleGroupItem } from '@/kit/forms/toggle-group'
import { cn } from '@/kit/foundation/cn'
import { CustomColorFields } from '../controls/hex-color-field'
import { LogoPaletteButton } from '../controls/logo-palette-button'
import { diagonalSwatch, RAINBOW_SWATCH, SwatchDot } from '../controls/swatches'
import { COMPOSE_COPY, PALETTE_COPY } from '../theme-copy'
import { ChoiceLabel } from './choice-label'
import type { ComposeTarget } from './compose-targets'
import { type ComposeProps, type ComposeSummary, useComposeSummary } from './use-compose-summary'

type ChoicesProps = ComposeProps & { state: ComposeSummary; inTray: boolean }

interface ChipsProps {
  label: string
  /**
   * Left undefined when nothing matches, as with choices that equal no preset; Chips then still
   * gives the group a string.
   */
  value?: string
  onPick: (value: string) => void
  inTray: boolean
  children: ReactNode
  /** Follows the chips: in the tray on their line, since it has no room for a second. */
  after?: ReactNode
}

/**
 * A falsy pick is dropped, so pressing the selected chip again cannot clear a choice. The caller's
 * value decides what is pressed, and onPick receives just the id.
 */
const Chips = ({ label, value = '', onPick, inTray, children, after }: ChipsProps) => (
  <div
    className={cn('flex shrink-0 gap-4', inTray ? 'no-scrollbar items-center overflow-x-auto px-4 py-1' : 'flex-col')}
  >
    <ToggleGroup
      aria-label={label}
      variant="outline"
      spacing={2}
      value={value}
      onValueChange={(picked: string) => picked && onPick(picked)}
      className={cn('*:not-data-pressed:not-hover:bg-surface', inTray ? 'shrink-0' : 'flex-wrap')}
    >
      {children}
    </ToggleGroup>
    {after}
  </div>
)

/**
 * Picking a preset replaces the choices on all axes in one call. The pressed chip comes from
 * comparing the current choices with the presets, so changing one axis afterwards can leave no
 * preset pressed.
 */
function PresetChoices({ state, inTray, onChoices }: ChoicesProps) {
  function pick(id: string) {
    // The group reports an id, so the choices have to be looked up again; an id without a preset
    // changes nothing.
    const preset = COMPOSE_PRESETS.find((each) => each.id === id)
    if (preset) onChoices(preset.choices)
  }
  return (
    <Chips label={COMPOSE_COPY.preset.label} value={state.preset?.id} onPick={pick} inTray={inTray}>
      {COMPOSE_PRESETS.map(({ id, name }) => (
        <ToggleGroupItem key={id} value={id}>
          {name}
        </ToggleGroupItem>
      ))}
    </Chips>
  )
}

/**
 * Custom colours take a different callback from named palettes. Pressing the custom chip sends
 * customColors, which are the selected palette's own colours until custom is chosen, so editing
 * starts from what was already there. Changing one slot sends the full set with that slot
 * replaced, and the logo button sends its whole palette the same way.
 */
function PaletteChoices({ state, inTray, logoColors, onChoice, onCustomColors }: ChoicesProps) {
  const { definition, choices, customColors, logoPalette } = state
  return (
    <>
      <Chips
        label={PALETTE_COPY.label}
        value={choices.palette}
        onPick={(id) => (id === CUSTOM_PALETTE_ID ? onCustomColors(customColors) : onChoice('palette', id))}
        inTray={inTray}
        after={
          logoPalette && (
            <LogoPaletteButton
              label={PALETTE_COPY.composeFromLogo}
              logoColors={logoColors}
              onClick={() => onCustomColors(logoPalette)}
            />
          )
        }
      >
        {definition.palettes.map(({ id, name, colors }) => (
          <ToggleGroupItem key={id} value={id} className="gap-2 ps-3">
            <SwatchDot fill={diagonalSwatch(colors)} />
            {name}
          </ToggleGroupItem>
        ))}
        <ToggleGroupItem value={CUSTOM_PALETTE_ID} className="gap-2 ps-3">
          <SwatchDot fill={RAINBOW_SWATCH} />
          {PALETTE_COPY.custom}
        </ToggleGroupItem>
      </Chips>
      {state.isCustom && (
        <CustomColorFields
          slots={definition.colorSlots}
          colors={customColors}
          onChange={(slot, hex) => onCustomColors({ ...customColors, [slot]: hex })}
          className={cn(inTray && 'mx-4 gap-2 py-2')}
        />
      )}
    </>
  )
}

/**
 * A blocked choice is disabled unless it is the current one, which stays enabled so that the
 * selection is still reachable. Disabled chips keep their pointer events because the title with
 * the reason must still appear on hover.
 */
function AxisChoices({ axis, state, inTray, content, onChoice }: ChoicesProps & { axis: ComposeAxis }) {
  const option = getComposeOption(axis)
  const current = state.choices[axis]
  // The blocker depends on the page's content as well as the value, so it is worked out anew on
  // each render. Null means that the choice is open.
  const choices = option.choices.map((choice) => ({
    ...choice,
    blocker: getComposeChoiceBlocker(axis, choice.value, content),
  }))
  // An open choice yields an empty array, which flatMap drops. With three choices of which one is
  // blocked, the list holds one sentence; the current choice is included if it is blocked.
  const blocked = choices.flatMap(({ label, blocker }) => (blocker ? [COMPOSE_COPY.blocked(label, blocker)] : []))
  return (
    <>
      <Chips label={option.label} value={current} onPick={(value) => onChoice(axis, value)} inTray={inTray}>
        {choices.map((choice) => (
          <ToggleGroupItem
            key={choice.value}
            value={choice.value}
            title={choice.blocker ?? choice.hint}
            disabled={choice.blocker !== null && choice.value !== current}
            className="disabled:pointer-events-auto"
          >
            <ChoiceLabel axis={axis} choice={choice} />
          </ToggleGroupItem>
        ))}
      </Chips>
      {blocked.length > 0 && (
        <p className={cn('text-ink-2', inTray ? 'px-4 text-micro' : 'text-caption')}>{blocked.join(' ')}</p>
      )}
    </>
  )
}

export function ComposeTargetChoices({ target, ...props }: ComposeProps & { target: ComposeTarget; inTray: boolean }) {
  // This hook has to run before the branches below, so that the order of hooks stays the same when
  // the target changes.
  const state = useComposeSummary(props.config, props.logoColors, props.neighbors)
  if (target === 'preset') return <PresetChoices {...props} state={state} />
  if (target === 'palette') return <PaletteChoices {...props} state={state} />
  // One component serves all axes, so the key makes React mount a new one per target. Without it,
  // the scroll position of one axis's row would carry over to the next.
  return <AxisChoices key={target} {...props} axis={target} state={state} />
}
