/*
 * Lets the inbox be filtered by stars and, for an owner, by the states that have no chip of their
 * own. It keeps no choice itself: the current filter comes in through the props, and each pick
 * goes straight to the caller and closes the dialog. There is no separate button to apply a pick.
 */
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { SectionHeader } from '@/kit/lists/section-header'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import type { ReviewFilterValue } from '../../model/review'
import { REVIEW_FILTERS } from '../../model/survey-vocabulary'
import { FILTER_COPY as COPY } from './inbox-copy'
import { CHIP_FILTER_STATES, type ReviewFilter, STAR_FILTERS } from './use-review-filter'

/**
 * Worked out once, when the module loads. A state listed in CHIP_FILTER_STATES is left out here,
 * so no state is offered in both places.
 */
const DIALOG_STATES = REVIEW_FILTERS.filter(({ value }) => !CHIP_FILTER_STATES.includes(value))

interface ReviewFilterDialogProps extends ReviewFilter {
  open: boolean
  /**
   * Anyone else sees the stars alone.
   */
  isOwner: boolean
  onOpenChange: (open: boolean) => void
  /**
   * Gets a number, although the tiles work with text: picking "4" calls this with 4, and the
   * current stars are turned into text to mark the chosen tile.
   */
  onStars: (stars: number) => void
  onState: (state: ReviewFilterValue) => void
}

export function ReviewFilterDialog(props: ReviewFilterDialogProps) {
  const { open, stars, state, isOwner, onOpenChange, onStars, onState } = props
  // Wraps a setter so that a pick also closes the dialog, and serves both groups although one
  // picks text and the other a state. The comma in `<Value,>` is needed in a TSX file, where
  // `<Value>` would be read as an element.
  const closingAfter =
    <Value,>(choose: (value: Value) => void) =>
    (value: Value) => {
      // The choice is handed over first, then the dialog is asked to close.
      choose(value)
      onOpenChange(false)
    }

  return (
    <ResponsiveDialog open={open} onOpenChange={onOpenChange}>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader onClose={() => onOpenChange(false)}>
          <ResponsiveDialogTitle>{COPY.filter}</ResponsiveDialogTitle>
        </ResponsiveDialogHeader>
        <section className="flex flex-col gap-2">
          <SectionHeader as="h3" title={COPY.score} />
          <ChoiceGroup
            aria-label={COPY.score}
            layout="grid"
            value={String(stars)}
            onPick={closingAfter((picked) => onStars(Number(picked)))}
          >
            {STAR_FILTERS.map((option) => (
              <ChoiceTile key={option.value} {...option} />
            ))}
          </ChoiceGroup>
        </section>
        {isOwner && (
          <section className="mt-5 flex flex-col gap-2">
            <SectionHeader as="h3" title={COPY.state} />
            <ChoiceGroup
              aria-label={COPY.stateOfReview}
              value={CHIP_FILTER_STATES.includes(state) ? null : state}
              onPick={closingAfter(onState)}
            >
              {DIALOG_STATES.map((option) => (
                <ChoiceTile key={option.value} {...option} />
              ))}
            </ChoiceGroup>
          </section>
        )}
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
