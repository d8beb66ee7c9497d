/*
 * Draws a control for each option that the theme's definition declares: a switch for a toggle, and
 * tabs for a set of choices. Values come from the resolved theme, and a change is reported with
 * the option's key, so the parent can store options without knowing their kind.
 */
import { useId } from 'react'
import type { PageThemeOption } from '@/features/page-look/page-theme-definition'
import type { ResolvedPageTheme } from '@/features/page-look/resolve-page-theme'
import { Tabs, TabsList, TabsTrigger } from '@/kit/containers/tabs'
import { ListGroup } from '@/kit/lists/list-group'
import { SwitchRow } from '@/kit/lists/switch-row'

interface ThemeOptionControlProps {
  option: PageThemeOption
  value: string | boolean
  onChange: (value: string | boolean) => void
}

function ThemeOptionControl({ option, value, onChange }: ThemeOptionControlProps) {
  const labelId = useId()
  // The strict comparison narrows the mixed value type: a string in a toggle's place shows as off.
  if (option.type === 'toggle') {
    return (
      <ListGroup>
        <SwitchRow title={option.label} help={option.description} checked={value === true} onCheckedChange={onChange} />
      </ListGroup>
    )
  }
  // Tabs match by string, so the value is converted first, and the change comes back as the chosen
  // tab's string.
  return (
    <Tabs value={String(value)} onValueChange={onChange}>
      <p id={labelId} className="font-semibold text-caption text-ink-2">
        {option.label}
      </p>
      <TabsList aria-labelledby={labelId} className="w-full">
        {option.choices.map((choice) => (
          <TabsTrigger key={choice.value} value={choice.value}>
            {choice.label}
          </TabsTrigger>
        ))}
      </TabsList>
    </Tabs>
  )
}

interface ThemeOptionsListProps {
  resolved: ResolvedPageTheme
  onChange: (key: string, value: string | boolean) => void
}

/**
 * The default applies to a null or missing value alone, so a stored false is kept. A theme without
 * options leaves the wrapper empty, and it is then hidden so that it takes no space in the
 * parent's layout.
 */
export const ThemeOptionsList = ({ resolved, onChange }: ThemeOptionsListProps) => (
  <div className="flex flex-col gap-5 empty:hidden">
    {resolved.definition.options.map((option) => (
      <ThemeOptionControl
        key={option.key}
        option={option}
        value={resolved.options[option.key] ?? option.default}
        onChange={(value) => onChange(option.key, value)}
      />
    ))}
  </div>
)
