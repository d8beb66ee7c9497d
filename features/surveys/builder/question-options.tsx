/*
 * Shows the options of one question as a list of switches, some of which open a further row. The
 * question stays with the parent: a switch sends a partial change through `edit`, and the next
 * render reads the result back. The type and the audience decide which switches appear. The
 * visibility rule is the one option that holds an object, and the row below its switch edits that
 * object if it has the simple shape built here.
 */
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from '@/kit/forms/select'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SwitchRow } from '@/kit/lists/switch-row'
import {
  isScorable,
  mayAllowNa,
  mayAllowOther,
  OVERALL_ID,
  type SurveyAudience,
  type SurveyQuestion,
  type VisibilityRule,
} from '../model/survey-definition'
import { faNumber } from '../model/survey-numbers'
import { NumberTextInput } from '../questionnaire/number-text-input'
import { QUESTION_FORM_COPY as COPY, QUESTION_SWITCH_COPY, type SwitchCopy } from './builder-copy'

/**
 * The overall question is answered from 1 to 5. A limit of 5 would hold for every answer, so 4 is
 * the highest offered.
 */
const LOW_OVERALL_LIMITS = [1, 2, 3, 4]

/**
 * With the default of 3 the question appears for overall answers 1, 2 and 3 and stays hidden for 4
 * and 5.
 */
const lowOverallRule = (limit = 3): VisibilityRule => ({ q: OVERALL_ID, op: 'lte', value: limit })

/**
 * All three parts must fit. A rule on another question, or with another operator, gets the row
 * that cannot be edited.
 */
const isLowOverallRule = ({ q, op, value }: VisibilityRule) =>
  q === OVERALL_ID && op === 'lte' && typeof value === 'number'

export interface QuestionPartProps {
  question: SurveyQuestion
  /**
   * Takes just the fields that change. An undefined value unsets a field.
   */
  edit: (change: Partial<SurveyQuestion>) => void
}

interface QuestionOptionsProps extends QuestionPartProps {
  audience: SurveyAudience
  overallEnabled: boolean
}

/** The switches of a question: only those that mean something for its type and its audience. */
export function QuestionOptions({ question, edit, audience, overallEnabled }: QuestionOptionsProps) {
  const { type, scored, visibleIf: rule } = question
  const isForCustomers = audience === 'customer'

  // Switching off writes undefined and not false, so that `tidyQuestion` later removes the key.
  // `helpOff` falls back to `help` where the copy has one text for both states.
  function switchOf<Field extends keyof typeof QUESTION_SWITCH_COPY>(field: Field, whenOn: SurveyQuestion[Field]) {
    const { title, help, helpOff = help }: SwitchCopy = QUESTION_SWITCH_COPY[field]
    // `visibleIf` holds a rule and not a boolean, so it is reduced to whether there is one.
    const isOn = Boolean(question[field])
    return (
      <SwitchRow
        title={title}
        help={isOn ? help : helpOff}
        checked={isOn}
        onCheckedChange={(checked) => edit({ [field]: checked ? whenOn : undefined })}
      />
    )
  }

  // The weight appears once scoring is on. The switch for the rule stays for a question that has
  // one even when the overall question is off, as otherwise the rule could not be removed any
  // more.
  return (
    <ListGroup>
      {switchOf('required', true)}
      {isScorable(type) && switchOf('scored', true)}
      {isScorable(type) && scored && (
        <ListRow
          title={COPY.weight}
          help={COPY.weightHelp}
          trailing={
            <NumberTextInput
              allowDecimal
              aria-label={COPY.weight}
              placeholder="۱"
              className="h-11 w-20 text-center"
              value={question.weight}
              onChange={(weight) => edit({ weight })}
            />
          }
        />
      )}
      {mayAllowNa(type) && switchOf('allowNa', true)}
      {mayAllowOther(type) && switchOf('allowOther', true)}
      {type === 'number' && switchOf('invert', true)}
      {type === 'text' && switchOf('long', true)}
      {type === 'text' && isForCustomers && switchOf('publicComment', true)}
      {isForCustomers && switchOf('perStaff', true)}
      {(overallEnabled || rule) && switchOf('visibleIf', lowOverallRule())}
      {rule && <RuleRow rule={rule} onChange={(visibleIf) => edit({ visibleIf })} />}
    </ListGroup>
  )
}

/** Rules of other shapes come with templates; they can be switched off but not edited. */
function RuleRow({ rule, onChange }: { rule: VisibilityRule; onChange: (rule: VisibilityRule) => void }) {
  if (!isLowOverallRule(rule)) return <ListRow title={COPY.otherRule} description={COPY.otherRuleHelp} />
  // The select works with strings, so the limit is converted both ways: picking '2' builds a fresh
  // rule with the number 2, which is what `isLowOverallRule` asks for.
  return (
    <ListRow
      title={COPY.lowOverallLimit}
      trailing={
        <Select value={String(rule.value)} onValueChange={(limit) => onChange(lowOverallRule(Number(limit)))}>
          <SelectTrigger size="sm" aria-label={COPY.lowOverallLimit} className="h-11 w-20">
            <SelectValue />
          </SelectTrigger>
          <SelectContent>
            {LOW_OVERALL_LIMITS.map((limit) => (
              <SelectItem key={limit} value={String(limit)}>
                {faNumber(limit)}
              </SelectItem>
            ))}
          </SelectContent>
        </Select>
      }
    />
  )
}
