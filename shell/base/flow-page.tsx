import type { ReactNode } from 'react'
import { AppHeader } from '@/kit/chrome/app-header'

interface FlowPageProps {
  title: string
  onBack: () => void
  children?: ReactNode
}

/** A page of the flow layout, which draws no bar of its own: the header over one narrow column. */
export function FlowPage({ title, onBack, children }: FlowPageProps) {
  return (
    <>
      <AppHeader title={title} onBack={onBack} contentClassName="max-w-2xl" />
      <div className="mx-auto flex w-full max-w-2xl flex-col gap-6 px-4 pt-5 lg:pb-10">{children}</div>
    </>
  )
}
