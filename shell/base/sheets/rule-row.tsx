import { Link } from '@/core/router'
import { Spinner } from '@/kit/feedback/spinner'
import { ListRow } from '@/kit/lists/list-row'

/** Title and value share a line up to this many characters together. */
const LONGEST_LINE = 34

interface RuleRowProps {
  title: string
  value?: string
  help?: string
  busy?: boolean
  disabled?: boolean
  onOpen?: () => void
  href?: string
}

/** A setting with its present value, which opens a sheet or a page. */
export function RuleRow({ title, value = '', help, busy, disabled, onOpen, href }: RuleRowProps) {
  const stacked = title.length + value.length > LONGEST_LINE
  const row = {
    title,
    help,
    disabled,
    description: stacked && value,
    trailing: busy ? <Spinner size="sm" /> : !stacked && value,
  }

  if (!href && !onOpen) return <ListRow {...row} />
  return (
    <ListRow {...row} asChild>
      {href ? <Link href={href} /> : <button type="button" aria-haspopup="dialog" onClick={onOpen} />}
    </ListRow>
  )
}
