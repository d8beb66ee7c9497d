/*
 * Offers suggested replies as chips and hands the picked text to onChoose. A single choice is sent
 * at the first press; with multiple set, the chips are toggles whose labels gather in local state
 * until the send button joins them into one text. The disabled flag sits on the fieldset, which
 * switches off the native controls inside it in both modes.
 */
import { ArrowLeftIcon, CheckIcon } from 'lucide-react'
import { useState } from 'react'
import { Button } from '@/kit/actions/button'
import { Toggle } from '@/kit/forms/toggle'
import type { ChoicesPart } from '../../model/message-parts'
import { THREAD_COPY } from '../thread-copy'

/** A long label takes a second line, where a button would run out of the thread. */
const PILL = 'touch-target h-auto min-h-9 max-w-full whitespace-normal py-1 text-start'

interface ChoiceChipsProps {
  choices: ChoicesPart
  onChoose: (text: string) => void
  disabled?: boolean
}

export function ChoiceChips({ choices, onChoose, disabled = false }: ChoiceChipsProps) {
  // Trimming comes before the Set, so labels that differ only in outer spaces fall together, and
  // empty ones drop out: ' A ', 'A' and ' ' leave just 'A'. The labels serve as React keys and as
  // the identity of a choice below, so they have to be unique.
  const labels = [...new Set(choices.options.map(({ labelFa }) => labelFa.trim()))].filter(Boolean)
  const followsPlan = Boolean(choices.afterPlanId)

  return (
    <fieldset
      data-slot="choice-chips"
      disabled={disabled}
      className="flex min-w-0 max-w-full flex-wrap justify-end gap-2"
    >
      <legend className="sr-only">{choices.prompt || THREAD_COPY.choices}</legend>
      {choices.multiple ? (
        <MultipleChoice labels={labels} onChoose={onChoose} />
      ) : (
        labels.map((label) => (
          <Button
            key={label}
            type="button"
            size="sm"
            variant={followsPlan ? 'default' : 'outline'}
            onClick={() => onChoose(label)}
            className={PILL}
          >
            {label}
            {followsPlan && <ArrowLeftIcon aria-hidden data-icon="inline-end" />}
          </Button>
        ))
      )}
    </fieldset>
  )
}

/**
 * A label that is pressed off and on again moves to the end of the joined text. The send button
 * stays disabled while nothing is chosen, so onChoose does not get an empty text from here.
 */
function MultipleChoice({ labels, onChoose }: { labels: string[]; onChoose: (text: string) => void }) {
  // In the order of pressing.
  const [chosen, setChosen] = useState<string[]>([])
  return (
    <>
      {labels.map((label) => (
        <Toggle
          key={label}
          variant="outline"
          size="sm"
          pressed={chosen.includes(label)}
          onPressedChange={(on) => setChosen(on ? [...chosen, label] : chosen.filter((other) => other !== label))}
          className={PILL}
        >
          {chosen.includes(label) && <CheckIcon aria-hidden />}
          {label}
        </Toggle>
      ))}
      <Button type="button" size="sm" disabled={chosen.length === 0} onClick={() => onChoose(chosen.join('، '))}>
        {THREAD_COPY.sendChoices}
      </Button>
    </>
  )
}
