import type { ReactNode } from 'react'
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from '@/kit/forms/select'

interface SettingSelectProps {
  label: string
  placeholder?: string
  value: string | null
  options: { value: string; label: ReactNode }[]
  onChange: (value: string) => void
  className: string
  'aria-describedby'?: string
}

export function SettingSelect({ label, placeholder, value, options, onChange, ...trigger }: SettingSelectProps) {
  return (
    <Select value={value} onValueChange={onChange}>
      <SelectTrigger size="sm" aria-label={label} {...trigger}>
        <SelectValue placeholder={placeholder} />
      </SelectTrigger>
      <SelectContent>
        {options.map((option) => (
          <SelectItem key={option.value} value={option.value}>
            {option.label}
          </SelectItem>
        ))}
      </SelectContent>
    </Select>
  )
}

/** A place among the rows of a group for what takes the whole width. */
export function WideRow({ children }: { children: ReactNode }) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: its neighbours are the kit's rows, in a list that is no <ul>
    <div role="listitem" className="border-line border-b py-3">
      {children}
    </div>
  )
}
