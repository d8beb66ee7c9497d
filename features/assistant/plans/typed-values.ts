// What the owner has typed over the assistant's guesses. It counts until it was sent, however the field was left, and also
// on the next plan with the same guess: each answer may bring the plan anew.
import { create } from 'zustand'
import { onSignOut } from '@/core/session/sign-out'
import { selectedWorkspaceId } from '@/core/workspace/workspace-store'
import { guessEditMessage } from '../model/plan-copy'
import type { PlanStep, PlanStepDetail, PlanView } from '../model/plan-view'

const useTypedValues = create<Record<string, string | undefined>>()(() => ({}))
onSignOut(() => useTypedValues.setState({}, true))

const keyOf = ({ summaryFa }: PlanStep, { labelFa, valueFa }: PlanStepDetail) =>
  [selectedWorkspaceId(), summaryFa, labelFa, valueFa].join('\n')

export function useTypedValue(step: PlanStep, detail: PlanStepDetail) {
  const key = keyOf(step, detail)
  const typed = useTypedValues((values) => values[key])?.trim() || undefined
  return { typed, setTyped: (text?: string) => useTypedValues.setState({ [key]: text }) }
}

/** The message that corrects every guess which was typed over, if any was; and how to forget those once it has arrived. */
export function typedOver({ steps }: PlanView) {
  const values = useTypedValues.getState()
  const corrections = steps.flatMap((step) =>
    step.details.flatMap((detail) => {
      const key = keyOf(step, detail)
      const typed = values[key]?.trim()
      if (!typed || typed === detail.valueFa) return []
      return { key, message: guessEditMessage(step.summaryFa, detail.labelFa, typed) }
    }),
  )
  return {
    correction: corrections.map(({ message }) => message).join(' '),
    forget() {
      const now = useTypedValues.getState()
      const sent = corrections.filter(({ key }) => now[key] === values[key])
      useTypedValues.setState(Object.fromEntries(sent.map(({ key }) => [key, undefined])))
    },
  }
}
