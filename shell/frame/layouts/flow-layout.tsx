import { type ReactNode, useEffect } from 'react'
import { usePath } from '@/core/router'
import { recordRoute } from '@/shell/base/route-history'
import { OrderCompletionLayout } from './order-completion-layout'

/** The full-screen frame for flows that count as a visit, so that leaving them can go back. */
export function FlowLayout({ children }: { children: ReactNode }) {
  const path = usePath()
  useEffect(() => recordRoute(path), [path])
  return <OrderCompletionLayout>{children}</OrderCompletionLayout>
}
