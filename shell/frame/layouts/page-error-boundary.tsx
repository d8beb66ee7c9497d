import { Component, type ReactNode, useEffect } from 'react'
import type { Place } from '@/core/router/history'
import { usePlace } from '@/core/router/route-context'
import { reportBoundaryError } from '@/core/telemetry/client-errors'
import { captureException } from '@/core/telemetry/error-monitor'
import { ErrorState } from '@/kit/feedback/error-state'
import { GLOBAL_ERROR_COPY } from '../global-error-page'

interface Props {
  place: Place
  children: ReactNode
}

interface State {
  error: Error | null
  /** Where it came to nothing. */
  place: Place | null
}

class Boundary extends Component<Props, State> {
  override state: State = { error: null, place: null }
  private hasRetried = false

  static getDerivedStateFromError(thrown: unknown): Partial<State> {
    return { error: thrown instanceof Error ? thrown : new Error(String(thrown)) }
  }

  static getDerivedStateFromProps({ place }: Props, state: State): Partial<State> | null {
    return state.place === place ? null : { place, error: null }
  }

  /** What fails twice may come from what this document holds, or from code that a browser never fetches again. */
  private retry = () => {
    if (this.hasRetried || this.state.error?.name === 'PageLoadError') window.location.reload()
    this.hasRetried = true
    this.setState({ error: null })
  }

  override render() {
    const { error } = this.state
    return error ? <PageError error={error} onRetry={this.retry} /> : this.props.children
  }
}

function PageError({ error, onRetry }: { error: Error; onRetry: () => void }) {
  useEffect(() => {
    reportBoundaryError(error)
    captureException(error)
  }, [error])
  return <ErrorState title={GLOBAL_ERROR_COPY.title} onRetry={onRetry} />
}

/** A page that fails to draw leaves the navigation standing, and any other page can be opened from there. */
export function PageErrorBoundary({ children }: { children: ReactNode }) {
  return <Boundary place={usePlace()}>{children}</Boundary>
}
