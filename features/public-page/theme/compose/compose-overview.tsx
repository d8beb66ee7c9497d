/*
 * Draws the home view of the theme composer: shuffle and undo, a line on how many neighbours share
 * the look, and a grid of buttons that open one part for editing. useComposeSummary derives the
 * current choices, palette and preset from the config, and the buttons and the shuffle both read
 * that one summary. Nothing is stored here: new choices, undo and edit requests go up through
 * callbacks, and the new look comes back as props.
 */
import { ChevronLeft, Dices, Undo2 } from 'lucide-react'
import { useMemo } from 'react'
import { PRESSED_IN_A_ROW } from '@/core/second-press'
import { getComposeOption, pageThemeFingerprint } from '@/features/page-look/compose-choices'
import { randomComposeChoices } from '@/features/page-look/random-compose-choices'
import { themeFontVariables } from '@/features/page-look/theme-font-variables'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import { diagonalSwatch, SwatchDot } from '../controls/swatches'
import { COMPOSE_COPY, PALETTE_COPY } from '../theme-copy'
import { ChoiceLabel } from './choice-label'
import { COMPOSE_EDIT_TARGETS, type ComposeTarget, composeTargetText } from './compose-targets'
import { type ComposeProps, type ComposeSummary, useComposeSummary } from './use-compose-summary'

/**
 * The preset and the palette are no axes with a list of choices, so they are handled first; after
 * them the target is narrowed to an axis that getComposeOption accepts.
 */
function ComposeTargetValue({ target, state }: { target: ComposeTarget; state: ComposeSummary }) {
  // No preset in the summary means that the choices are the user's own mix.
  if (target === 'preset') return state.preset?.name ?? COMPOSE_COPY.ownMix
  if (target === 'palette') {
    return (
      <>
        <SwatchDot fill={diagonalSwatch(state.customColors)} />
        {state.isCustom ? PALETTE_COPY.custom : state.currentPalette.name}
      </>
    )
  }
  // A stored value that matches no listed choice is shown as a dash.
  const choice = getComposeOption(target).choices.find(({ value }) => value === state.choices[target])
  return choice ? <ChoiceLabel axis={target} choice={choice} /> : '—'
}

/**
 * Has three outcomes: help on shuffling when there is nothing to compare, a green dot when no
 * neighbour matches, and a warning dot with the number when some do.
 */
function UniquenessLine({ config, neighbors }: Pick<ComposeProps, 'config' | 'neighbors'>) {
  const alike = useMemo(() => {
    // Null means not comparable, which differs from a count of 0: the first shows the help text,
    // the second says that the look is unique in the city.
    if (config.key !== 'compose' || !neighbors) return null
    const own = pageThemeFingerprint(config)
    // With fingerprints a, b, a and an own one of a, the count is 2 and the line warns; with an
    // own one of c it is 0.
    return { city: neighbors.city, count: neighbors.fingerprints.filter((fingerprint) => fingerprint === own).length }
  }, [config, neighbors])

  return (
    <p aria-live="polite" className="flex items-center gap-2 px-1 text-caption text-ink-2">
      {alike ? (
        <>
          <span aria-hidden className={cn('size-2 shrink-0 rounded-full', alike.count ? 'bg-warning' : 'bg-success')} />
          {alike.count ? COMPOSE_COPY.shared(alike.count, alike.city) : COMPOSE_COPY.unique(alike.city)}
        </>
      ) : (
        COMPOSE_COPY.shuffleHelp
      )}
    </p>
  )
}

export function ComposeOverview(props: ComposeProps & { onEdit: (target: ComposeTarget) => void }) {
  const { config, content, neighbors, logoColors, canUndo, onChoices, onUndo, onEdit } = props
  // Derived anew from the config, so the values on the buttons follow an undo or a shuffle without
  // any syncing.
  const state = useComposeSummary(config, logoColors, neighbors)
  // Hands over the present choices and the summary's avoid value along with the content, so the
  // draw can take them into account. The result goes up as a set of choices, and the config is not
  // touched here.
  const shuffle = () => onChoices(randomComposeChoices({ content, previous: state.choices, avoid: state.avoid }))

  // The font variables sit on the outermost element because ChoiceLabel, deep in the grid, needs
  // them to write a font's name in that font.
  return (
    <div className={cn('flex flex-col gap-3', themeFontVariables)}>
      <div className="flex gap-2 large-text:flex-wrap">
        <Button {...PRESSED_IN_A_ROW} variant="neutral" size="lg" className="flex-1" onClick={shuffle}>
          <Dices data-icon="inline-start" />
          {COMPOSE_COPY.shuffle}
        </Button>
        <Button
          {...PRESSED_IN_A_ROW}
          variant="neutral"
          size="icon-lg"
          aria-label={COMPOSE_COPY.undo}
          title={COMPOSE_COPY.undoTip}
          disabled={!canUndo}
          onClick={onUndo}
        >
          <Undo2 className="size-5 rtl:-scale-x-100" />
        </Button>
      </div>
      <UniquenessLine config={config} neighbors={neighbors} />
      <div className="mt-1 grid grid-cols-2 gap-2 large-text:grid-cols-1">
        {COMPOSE_EDIT_TARGETS.map((target) => (
          <button
            key={target}
            type="button"
            data-compose-target={target}
            onClick={() => onEdit(target)}
            className="pressable flex items-center gap-2 rounded-xl bg-surface py-2.5 ps-4 pe-3 text-start shadow-card first:col-span-full hover:bg-sunken"
          >
            <span className="flex min-w-0 flex-1 flex-col">
              <span className="text-ink-2 text-micro">{composeTargetText(target).label}</span>{' '}
              <span className="flex h-7 items-center gap-2 whitespace-nowrap font-semibold">
                <ComposeTargetValue target={target} state={state} />
              </span>
            </span>
            <ChevronLeft className="size-4 text-ink-3" />
          </button>
        ))}
      </div>
    </div>
  )
}
