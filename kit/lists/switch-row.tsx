import { type ReactNode, useId } from 'react'
import { Spinner } from '@/kit/feedback/spinner'
import { Switch } from '@/kit/forms/switch'
import { ListRow } from './list-row'

interface SwitchRowProps {
  id?: string
  title: string
  help?: ReactNode
  checked: boolean
  disabled?: boolean
  /** Its change is being saved: a spinner stands in place of the switch. */
  busy?: boolean
  onCheckedChange: (checked: boolean) => void
}

/** A row of a list whose title is the label of its switch. */
export function SwitchRow({ id: givenId, title, help, busy, ...control }: SwitchRowProps) {
  const ownId = useId()
  const id = givenId ?? ownId
  const trailing = busy ? <Spinner size="sm" /> : <Switch id={id} {...control} />
  return <ListRow title={<label htmlFor={id}>{title}</label>} help={help} trailing={trailing} />
}
