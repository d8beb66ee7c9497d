/*
 * Lets the reader pick from a question's choices, one or several, with an optional free text for
 * "other". A dropdown is handled first and on its own; the tile questions share one layout and
 * differ in how the answer is stored. A single "other" answer is an object with its text, whereas
 * in a multi answer it is a prefixed entry in the array. The code below turns both forms into
 * tiles plus a text, and turns changes back into the stored form.
 */
import { useState } from 'react'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { Input } from '@/kit/forms/input'
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from '@/kit/forms/select'
import { isOtherAnswer, isOtherEntry, OTHER_CHOICE, OTHER_PREFIX, otherFromMulti } from '../model/survey-answers'
import type { AnswerInputProps } from './answer-control'
import { ANSWERING_COPY, fitSideBySide } from './answering-copy'

const OTHER_MAX_LENGTH = 200

interface ChoiceQuestionProps extends AnswerInputProps {
  otherLabel?: string
  otherPlaceholder?: string
}

export function ChoiceQuestion({
  question: { type, choices = [], allowOther },
  value,
  onChange,
  otherLabel = ANSWERING_COPY.other,
  otherPlaceholder,
  ...control
}: ChoiceQuestionProps) {
  // An array or an "other" object gives null here, meaning that no listed choice is selected.
  const chosenId = typeof value === 'string' ? value : null

  if (type === 'dropdown') {
    return (
      <Select value={chosenId} onValueChange={onChange} disabled={control.disabled}>
        <SelectTrigger {...control}>
          <SelectValue placeholder={ANSWERING_COPY.choose} />
        </SelectTrigger>
        <SelectContent>
          {choices.map(({ id, label }) => (
            <SelectItem key={id} value={id}>
              {label}
            </SelectItem>
          ))}
        </SelectContent>
      </Select>
    )
  }

  const isMulti = type === 'multi'
  const chosenIds = Array.isArray(value) ? value.filter((entry) => !isOtherEntry(entry)) : []
  const singleOtherText = isOtherAnswer(value) ? value.other : null
  // Outlasts a mistap on another tile.
  const [lastOther, setLastOther] = useState('')
  // Null means "other" is not chosen; an empty string means it is chosen but nothing is typed yet.
  // The text field depends on this difference, so test against null and not for truth.
  const otherText = isMulti ? otherFromMulti(value) : singleOtherText

  // Picking "other" again brings back the text: after typing "x" and tapping another tile,
  // otherText is null and lastOther still holds "x".
  function chooseOne(id: string, other = otherText ?? lastOther) {
    onChange(id === OTHER_CHOICE ? { choice: OTHER_CHOICE, other } : id)
  }

  // Keeps the tiles in the order given and puts the free text last: c_b, other, c_a with the text
  // "x" becomes c_b, c_a and the prefixed "x". An empty selection is reported as undefined, so no
  // empty array is stored.
  function chooseSeveral(tiles: string[], other = otherText ?? '') {
    const entries = tiles.filter((tile) => tile !== OTHER_CHOICE)
    if (tiles.includes(OTHER_CHOICE)) entries.push(OTHER_PREFIX + other)
    onChange(entries.length > 0 ? entries : undefined)
  }

  // The prefixed entry matches no tile, so the plain "other" id is added in its place to show that
  // tile as chosen.
  const chosenTiles = otherText === null ? chosenIds : [...chosenIds, OTHER_CHOICE]
  const choice = isMulti
    ? ({ type: 'multiple', value: chosenTiles, onValueChange: chooseSeveral } as const)
    : { value: otherText === null ? chosenId : OTHER_CHOICE, onValueChange: chooseOne }
  // Four short labels form a grid; three, or one label that is too long, or an "other" tile give a
  // list.
  const isGrid = choices.length > 3 && !allowOther && fitSideBySide(choices.map(({ label }) => label))

  return (
    <div data-slot="choice-question" className="flex flex-col gap-2">
      <ChoiceGroup layout={isGrid ? 'grid' : 'list'} {...choice} {...control}>
        {choices.map(({ id, label }) => (
          <ChoiceTile key={id} value={id} label={<bdi>{label}</bdi>} />
        ))}
        {allowOther && <ChoiceTile value={OTHER_CHOICE} label={otherLabel} />}
      </ChoiceGroup>
      {otherText !== null && (
        <Input
          autoFocus
          aria-label={otherLabel}
          placeholder={otherPlaceholder}
          maxLength={OTHER_MAX_LENGTH}
          disabled={control.disabled}
          value={otherText}
          onChange={({ target }) => {
            setLastOther(target.value)
            // chosenTiles holds the "other" id whenever this field is on screen, so the new text
            // replaces the old entry.
            if (isMulti) chooseSeveral(chosenTiles, target.value)
            else chooseOne(OTHER_CHOICE, target.value)
          }}
        />
      )}
    </div>
  )
}
