/*
 * Renders a list row with a switch whose title is a real label, tied to it by a generated id, so a
 * click on the title works the switch too.
 */
import { useId } from 'react'
import { Switch } from '@/kit/forms/switch'
import { ListRow } from '@/kit/lists/list-row'

interface SwitchRowProps {
  title: string
  help?: string
  checked: boolean
  disabled: boolean
  onCheckedChange: (checked: boolean) => void
}

export function SwitchRow({ title, help, ...control }: SwitchRowProps) {
  const id = useId()
  return <ListRow title={<label htmlFor={id}>{title}</label>} help={help} trailing={<Switch id={id} {...control} />} />
}
