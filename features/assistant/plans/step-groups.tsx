/*
 * Lists the groups of a plan as checkboxes, each with its label, its task count and a short
 * summary of its steps. The ticks live in the choices object handed in: a change calls tickGroup
 * there, and the new unticked list comes back through props. The label's stretched after layer
 * makes the whole row clickable, with the checkbox raised above it.
 */
import { useId } from 'react'
import { Checkbox } from '@/kit/forms/checkbox'
import { cn } from '@/kit/foundation/cn'
import { moreLinesLabel, PLAN_CARD_COPY } from '../model/plan-copy'
import type { PlanStep } from '../model/plan-view'
import type { PlanChoices } from './use-plan-choices'

/**
 * How many steps a summary names before it counts the remainder.
 */
const NAMED_STEPS = 2

function summaryOf(steps: PlanStep[]) {
  const named = steps
    .slice(0, NAMED_STEPS)
    .map(({ summaryFa }) => summaryFa)
    .join('، ')
  // Five steps give two names and a label for the other 3; two steps give just their names.
  return steps.length > NAMED_STEPS ? `${named} ${moreLinesLabel(steps.length - NAMED_STEPS)}` : named
}

/** The parts of a plan, each of which the owner may leave out. */
export function StepGroups({ steps, choices }: { steps: PlanStep[]; choices: PlanChoices }) {
  // One id per list, with the index added, ties each label to its own checkbox even when several
  // lists are on the page.
  const id = useId()
  return (
    <ul aria-label={PLAN_CARD_COPY.groups} className="divide-y">
      {choices.groups.map(({ labelFa, stepIds }, index) => {
        // The store holds what was left out, so a group nobody has touched is ticked.
        const isTicked = !choices.unticked.includes(labelFa)
        return (
          <li key={labelFa} className="relative flex min-h-11 items-center gap-3 py-2">
            <Checkbox
              id={id + index}
              checked={isTicked}
              className="z-1"
              onCheckedChange={(next) => choices.tickGroup(labelFa, next)}
            />
            <label
              htmlFor={id + index}
              className={cn(
                'min-w-0 flex-1 cursor-pointer text-body-sm after:absolute after:inset-0',
                !isTicked && 'text-ink-3 line-through',
              )}
            >
              <span className="flex items-baseline justify-between gap-3">
                <span className="font-semibold">{labelFa}</span>
                <span className="shrink-0 text-caption text-ink-2">{PLAN_CARD_COPY.taskCount(stepIds.length)}</span>
              </span>
              <span className={cn('block text-caption', isTicked && 'text-ink-2')}>
                {summaryOf(steps.filter((step) => stepIds.includes(step.id)))}
              </span>
            </label>
          </li>
        )
      })}
    </ul>
  )
}
