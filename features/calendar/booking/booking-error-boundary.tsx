/*
 * Shows its children until one of them throws while rendering, then draws an error page in their
 * place. Retry clears the stored failure, which mounts the children anew with their initial state,
 * while the other button goes back.
 */
import { Component, type ReactNode } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { logger } from '@/core/logger'
import { back } from '@/core/router/history'
import { Button } from '@/kit/actions/button'
import { Alert, AlertDescription, AlertTitle } from '@/kit/feedback/alert'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { FlowPage } from '@/shell/base/flow-page'
import { BOOKING_ERROR_PAGE_COPY as COPY } from './booking-copy'

/** A form that fails to draw takes only its own page along, and leaves a way back. */
export class BookingErrorBoundary extends Component<{ children: ReactNode }, { failure: { error: unknown } | null }> {
  /**
   * The error sits in an object so that even a thrown `null` or `undefined` counts as a failure.
   */
  override state: { failure: { error: unknown } | null } = { failure: null }

  static getDerivedStateFromError = (error: unknown) => ({ failure: { error } })

  /**
   * Logging happens here because render work may be repeated and should have no side effects.
   */
  override componentDidCatch(error: Error) {
    logger.error(error, { context: 'Appointment form error:' })
  }

  /**
   * Errors thrown in event handlers or promises do not reach this branch; React catches render and
   * lifecycle errors only.
   */
  override render() {
    const { failure } = this.state
    if (!failure) return this.props.children
    return (
      <FlowPage title={COPY.header} onBack={back}>
        <Alert variant="destructive">
          <AlertTitle>{COPY.title}</AlertTitle>
          <AlertDescription>{getErrorMessage(failure.error, COPY.fallback)}</AlertDescription>
        </Alert>
        <div className="flex flex-col gap-2">
          <Button onClick={() => this.setState({ failure: null })}>{FEEDBACK_COPY.retry}</Button>
          <Button variant="ghost" onClick={() => back()}>
            {COPY.back}
          </Button>
        </div>
      </FlowPage>
    )
  }
}
