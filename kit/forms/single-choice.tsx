import { ToggleGroup, ToggleGroupItem } from './toggle-group'

interface SingleChoiceProps<Value extends string> {
  label: string
  labels: Record<Value, string>
  value: Value
  onChange: (value: Value) => void
  disabled: boolean
}

/** A bar of equal buttons of which one is always pressed. In large text it comes apart, so that every word has room. */
export function SingleChoice<Value extends string>({ label, labels, onChange, ...props }: SingleChoiceProps<Value>) {
  return (
    <ToggleGroup
      aria-label={label}
      variant="outline"
      className="w-full large-text:flex-wrap large-text:gap-1"
      onValueChange={(chosen: string) => chosen && onChange(chosen as Value)}
      {...props}
    >
      {Object.entries<string>(labels).map(([value, text]) => (
        <ToggleGroupItem
          key={value}
          value={value}
          className="flex-1 px-2 large-text:flex-auto large-text:rounded-full large-text:border-s!"
        >
          {text}
        </ToggleGroupItem>
      ))}
    </ToggleGroup>
  )
}
