/*
 * A small outlined icon button whose presets the caller's props can override.
 */
import { Button, type ButtonProps } from '@/kit/actions/button'

export function HeaderIconButton(props: ButtonProps) {
  return <Button type="button" variant="outline" size="icon-sm" {...props} />
}
