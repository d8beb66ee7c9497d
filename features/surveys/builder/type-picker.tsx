/*
 * Shows one button for each question type it is given, with icon, name and description, and
 * reports the type that is clicked. It keeps no selection; the order and choice of types are the
 * caller's, and the look-up tables only supply what is shown.
 */
import {
  CalendarDays,
  CircleDot,
  Gauge,
  Hash,
  ListChecks,
  ListCollapse,
  type LucideIcon,
  Star,
  Table,
  TextAlignEnd,
  ToggleRight,
} from 'lucide-react'
import type { QuestionType } from '../model/survey-definition'
import { QUESTION_TYPE_DESCRIPTIONS, QUESTION_TYPE_LABELS } from './question-type-labels'

/**
 * With `satisfies`, a type added to `QuestionType` does not compile until it has an icon here.
 */
const TYPE_ICONS = {
  rating: Star,
  rating_matrix: Table,
  nps: Gauge,
  single: CircleDot,
  multi: ListChecks,
  dropdown: ListCollapse,
  boolean: ToggleRight,
  number: Hash,
  text: TextAlignEnd,
  date: CalendarDays,
} satisfies Record<QuestionType, LucideIcon>

/** Buttons, not radios: an arrow key that only passes over a type must not pick it. */
export function TypePicker({ types, onPick }: { types: QuestionType[]; onPick: (type: QuestionType) => void }) {
  return (
    <div className="grid grid-cols-2 gap-2 large-text:grid-cols-1">
      {types.map((type) => {
        // The capital matters: JSX would take a lowercase name for an HTML element.
        const Icon = TYPE_ICONS[type]
        // An explicit `type="button"` keeps a click from submitting a form around the picker.
        return (
          <button
            key={type}
            type="button"
            className="pressable flex flex-col gap-0.5 rounded-xl bg-surface p-3 text-start shadow-card hover:bg-sunken"
            onClick={() => onPick(type)}
          >
            <span className="icons-5 flex items-center gap-2 font-medium text-body text-ink">
              <Icon aria-hidden className="text-ink-2" />
              {QUESTION_TYPE_LABELS[type]}
            </span>
            <span className="font-normal text-caption text-ink-2">{QUESTION_TYPE_DESCRIPTIONS[type]}</span>
          </button>
        )
      })}
    </div>
  )
}
