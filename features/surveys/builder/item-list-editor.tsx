/*
 * Edits a list of labelled items, with points beside each label if asked for. It holds no copy of
 * the list: a change builds a new array and hands it to the parent, which has to pass it back as
 * `items`. The limits of the kind act through the buttons, as removing is disabled at the minimum
 * and adding disappears at the maximum.
 */
import { Plus, Trash2 } from 'lucide-react'
import { useId, useRef } from 'react'
import { flushSync } from 'react-dom'
import { Button } from '@/kit/actions/button'
import { FieldDescription } from '@/kit/forms/field'
import { Input } from '@/kit/forms/input'
import { SectionHeader } from '@/kit/lists/section-header'
import { SURVEY_LIMITS, type SurveyChoice } from '../model/survey-definition'
import { NumberTextInput } from '../questionnaire/number-text-input'
import { ITEM_LIST_COPY as COPY } from './builder-copy'
import { withBlankItem } from './question-edits'

const LABEL_MAX_LENGTH = 80
/**
 * The same prefixes that `createSurveyQuestion` uses for the two items a new question starts with.
 */
const ID_PREFIXES = { rows: 'r_', choices: 'c_' } as const

interface ItemListEditorProps {
  kind: 'rows' | 'choices'
  /**
   * A question without the field may pass undefined, which counts as an empty list.
   */
  items?: SurveyChoice[]
  withPoints?: boolean
  onChange: (items: SurveyChoice[]) => void
}

/** The rows of a matrix or the choices of a question. An item keeps its id whatever is typed into it. */
export function ItemListEditor({ kind, items = [], withPoints, onChange }: ItemListEditorProps) {
  const { header, noun } = COPY[kind]
  const { min, max } = SURVEY_LIMITS[kind]
  const headingId = useId()
  const list = useRef<HTMLUListElement>(null)

  // The item is found by object identity and not by its id, so `item` must come from the `items`
  // of the current render. The other items are passed on as the same objects.
  const edit = (item: SurveyChoice, change: Partial<SurveyChoice>) =>
    onChange(items.map((other) => (other === item ? { ...item, ...change } : other)))

  function add() {
    // The new row has to be in the page before the next line looks for it. Without the flush the
    // last element would still be the previous item, and the focus would land there.
    flushSync(() => onChange(withBlankItem(items, ID_PREFIXES[kind])))
    // The first input of the row is its label, also when a points field follows it.
    list.current?.lastElementChild?.querySelector('input')?.focus()
  }

  return (
    <section aria-labelledby={headingId} className="flex flex-col gap-2">
      <SectionHeader title={header} headingId={headingId} />
      <ul ref={list} className="flex flex-col gap-2">
        {items.map((item, index) => {
          const nth = COPY.nth(noun, index + 1)
          // A blank label, or one of spaces alone, is replaced by the item's ordinal, so that the
          // points field and the remove button still say which item they belong to.
          const name = item.label.trim() || nth
          return (
            <li key={item.id} className="flex items-center gap-2">
              <Input
                aria-label={COPY.label(nth)}
                placeholder={nth}
                autoComplete="off"
                maxLength={LABEL_MAX_LENGTH}
                value={item.label}
                onChange={({ target }) => edit(item, { label: target.value })}
              />
              {withPoints && (
                <NumberTextInput
                  allowDecimal
                  allowNegative
                  aria-label={COPY.points(name)}
                  placeholder="۰"
                  className="w-18 shrink-0 px-2 text-center"
                  value={item.points}
                  onChange={(points) => edit(item, { points })}
                />
              )}
              <Button
                type="button"
                variant="text"
                size="icon"
                aria-label={COPY.remove(noun, name)}
                disabled={items.length <= min}
                onClick={() => onChange(items.filter((other) => other !== item))}
              >
                <Trash2 />
              </Button>
            </li>
          )
        })}
      </ul>
      {items.length < max && (
        <Button type="button" variant="text" className="self-start" onClick={add}>
          <Plus data-icon="inline-start" />
          {COPY.add(noun)}
        </Button>
      )}
      {withPoints && <FieldDescription>{COPY.pointsHelp}</FieldDescription>}
    </section>
  )
}
