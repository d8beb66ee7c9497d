export interface SheetStep {
  /** Grows with every opening, so the highest is the top step. */
  id: number
  close: () => void
  page: HTMLElement
}

/**
 * The open steps of one sheet. It shows and hides by hand, not by drawing again: what a closing step
 * covered must be visible in the same moment, or the focus cannot return there.
 */
export function createStepStack() {
  let steps: SheetStep[] = []

  const show = (next: SheetStep[], changed: SheetStep) => {
    steps = next.sort((a, b) => a.id - b.id)
    for (const step of steps) step.page.hidden = step !== steps.at(-1)
    changed.page.closest('[role=dialog]')?.toggleAttribute('data-step-open', steps.length > 0)
  }
  const without = (id: number) => steps.filter((step) => step.id !== id)

  return {
    top: () => steps.at(-1),
    push: (step: SheetStep) => show([...without(step.id), step], step),
    remove: (id: number) => {
      const step = steps.find((step) => step.id === id)
      if (step) show(without(id), step)
    },
  }
}

export type StepStack = ReturnType<typeof createStepStack>
