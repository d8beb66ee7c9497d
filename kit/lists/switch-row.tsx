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
  /** Not to be had here at all: the whole row is dimmed, and its help should say why. */
  unavailable?: boolean
  /** Its change is being saved: a spinner stands in place of the switch. */
  busy?: boolean
  onCheckedChange: (checked: boolean) => void
}

/** A row of a list whose title is the label of its switch. */
export function SwitchRow({ id: givenId, title, help, busy, disabled, unavailable, ...control }: SwitchRowProps) {
  const ownId = useId()
  const id = givenId ?? ownId
  const trailing = busy ? <Spinner size="sm" /> : <Switch id={id} disabled={disabled || unavailable} {...control} />
  return <ListRow title={<label htmlFor={id}>{title}</label>} help={help} disabled={unavailable} trailing={trailing} />
}
