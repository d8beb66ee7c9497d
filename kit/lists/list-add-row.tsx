import { Plus } from 'lucide-react'
import { ListRow, type ListRowProps } from './list-row'

/** The last row of a list; its child is the link or button that adds an entry. */
export function ListAddRow(props: Pick<ListRowProps, 'title' | 'description' | 'children' | 'className'>) {
  return (
    <ListRow
      asChild
      chevron={false}
      size="icon"
      dividerInset="avatar"
      leading={
        <span className="flex size-10 items-center justify-center rounded-full border border-line-control border-dashed text-ink">
          <Plus className="stroke-2" />
        </span>
      }
      {...props}
    />
  )
}
