import { type ReactNode, useId } from 'react'
import { Switch } from '@/kit/forms/switch'
import { ListRow } from './list-row'

interface SwitchRowProps {
  id?: string
  title: string
  help?: ReactNode
  checked: boolean
  disabled?: boolean
  onCheckedChange: (checked: boolean) => void
}

/** A row of a list whose title is the label of its switch. */
export function SwitchRow({ id: givenId, title, help, ...control }: SwitchRowProps) {
  const ownId = useId()
  const id = givenId ?? ownId
  return <ListRow title={<label htmlFor={id}>{title}</label>} help={help} trailing={<Switch id={id} {...control} />} />
}
