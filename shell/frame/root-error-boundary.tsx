import { Component, type ReactNode } from 'react'
import { GlobalErrorPage } from './global-error-page'

interface State {
  error: Error | null
}

/** Stands round the whole panel and shows the error page in its place when drawing fails. */
export class RootErrorBoundary extends Component<{ children: ReactNode }, State> {
  override state: State = { error: null }

  static getDerivedStateFromError(thrown: unknown): State {
    return { error: thrown instanceof Error ? thrown : new Error(String(thrown)) }
  }

  private hasRetried = false

  /** The router has gone with the panel, so only a fresh document can follow the address. */
  private readonly reload = () => window.location.reload()

  override componentDidUpdate() {
    if (this.state.error) window.addEventListener('popstate', this.reload)
    else window.removeEventListener('popstate', this.reload)
  }

  private reset = () => {
    // A browser never fetches a failed module again, so drawing once more would only fail once more.
    if (this.hasRetried || this.state.error?.name === 'PageLoadError') return this.reload()
    this.hasRetried = true
    this.setState({ error: null })
  }

  override render() {
    const { error } = this.state
    return error ? <GlobalErrorPage error={error} reset={this.reset} /> : this.props.children
  }
}
