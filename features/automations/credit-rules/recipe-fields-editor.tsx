/*
 * Draws one labelled control per recipe field and keeps no state: the caller owns the config and
 * receives a whole new one with each pick. A field's spec decides between a single-choice control
 * and a dropdown, and its default and current values feed the list of options. Values are turned
 * into text for the controls and back into numbers on the way out.
 */
import { LabelledField } from '@/kit/forms/labelled-field'
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from '@/kit/forms/select'
import { SingleChoice } from '@/kit/forms/single-choice'
import { getRecipeFieldOptions, RECIPE_FIELD_SPECS, type RecipeConfig, type RecipeField } from '../credit-recipes'

interface RecipeFieldsEditorProps {
  fields: RecipeField[]
  value: RecipeConfig
  defaults: RecipeConfig
  onChange: (value: RecipeConfig) => void
  disabled?: boolean
}

export function RecipeFieldsEditor({ fields, value, defaults, onChange, disabled = false }: RecipeFieldsEditorProps) {
  return fields.map((field) => {
    const { label, description, control } = RECIPE_FIELD_SPECS[field]
    const options = getRecipeFieldOptions(field, defaults[field], value[field])
    // A field without a value becomes empty text; String(undefined) alone would hand the control
    // the word "undefined".
    const chosen = { value: String(value[field] ?? ''), disabled }
    // An empty choice is dropped, because Number('') is 0 and would be stored as a real setting.
    // The text "0" is not empty, so a true zero still gets through.
    const choose = (choice: string) => choice && onChange({ ...value, [field]: Number(choice) })

    return (
      <LabelledField key={field} label={label} help={description}>
        {(link) =>
          control === 'toggle' ? (
            <SingleChoice
              {...chosen}
              label={label}
              labels={Object.fromEntries(options.map((option) => [option.value, option.label]))}
              onChange={choose}
            />
          ) : (
            <Select {...chosen} onValueChange={choose}>
              <SelectTrigger {...link}>
                <SelectValue />
              </SelectTrigger>
              <SelectContent>
                {options.map((option) => (
                  <SelectItem key={option.value} value={String(option.value)}>
                    {option.label}
                  </SelectItem>
                ))}
              </SelectContent>
            </Select>
          )
        }
      </LabelledField>
    )
  })
}
