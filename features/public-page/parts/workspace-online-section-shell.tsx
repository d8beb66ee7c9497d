/*
 * Lays out a page of the builder: the header with its title and optional description, then the
 * content below at an even gap.
 */
import type { ReactNode } from 'react'
import { PageHeader } from '@/shell/base/page-header'

interface WorkspaceOnlineSectionShellProps {
  title: string
  description?: string
  children: ReactNode
}

export function WorkspaceOnlineSectionShell({ title, description, children }: WorkspaceOnlineSectionShellProps) {
  return (
    <div className="flex flex-col gap-6">
      <PageHeader title={title} description={description} />
      {children}
    </div>
  )
}
