import { Button, type ButtonProps } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'

/** Low and tight, so that the whole toolbar fits one line of a reception's monitor. */
export function ToolbarButton({ className, ...props }: ButtonProps) {
  return (
    <Button
      variant="outline"
      size="sm"
      className={cn('gap-1 px-3 lg:max-wide:px-2.5 text-caption font-semibold', className)}
      {...props}
    />
  )
}
