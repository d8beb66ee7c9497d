/*
 * Lets the user test the stored connection of a payment method and shows the outcome below the
 * button. One state holds the whole course: null before the first test, "running" during it, then
 * the result.
 */
import { useState } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { Button } from '@/kit/actions/button'
import { Alert } from '@/kit/feedback/alert'
import { FieldDescription } from '@/kit/forms/field'
import { bringIntoView } from '@/kit/foundation/bring-into-view'
import type { ConnectionTest } from '../payment-method'
import { paymentMethodsApi } from '../payment-methods-api'
import { CONNECTION_COPY as COPY } from './methods-copy'

/**
 * Turns every outcome into a result and does not reject, so the caller needs no catch.
 */
async function checkConnection(workspaceId: string, methodId: string): Promise<ConnectionTest> {
  try {
    const { ok, message } = await paymentMethodsApi.testConnection(workspaceId, methodId)
    // A refusal by the gateway still is an answer; its message goes through getErrorMessage, with
    // a text of our own to fall back on.
    if (ok) return { ok, message: COPY.connected }
    // A gateway may give its reason in English.
    return { ok, message: getErrorMessage({ success: false, error: { message } }, COPY.refused) }
  } catch {
    // Reached when the request itself fails, which says nothing about the gateway's settings.
    return { ok: false, message: COPY.failed }
  }
}

interface ConnectionCheckProps {
  workspaceId: string
  methodId: string
  /** The server tries what is stored, which would say nothing of what is typed. */
  hasUnsavedChanges: boolean
}

export function ConnectionCheck({ workspaceId, methodId, hasUnsavedChanges }: ConnectionCheckProps) {
  const [result, setResult] = useState<ConnectionTest | 'running' | null>(null)

  async function run() {
    // Set before the wait, it removes the former result and makes the button busy. A rejection in
    // the next line would leave it so.
    setResult('running')
    setResult(await checkConnection(workspaceId, methodId))
  }

  return (
    <div className="flex flex-col items-start gap-2">
      <Button type="button" variant="neutral" busy={result === 'running'} disabled={hasUnsavedChanges} onClick={run}>
        {COPY.test}
      </Button>
      {hasUnsavedChanges && <FieldDescription>{COPY.saveFirst}</FieldDescription>}
      {result && result !== 'running' && (
        <Alert
          ref={bringIntoView}
          className="scroll-mb-4"
          role="status"
          variant={result.ok ? 'default' : 'destructive'}
        >
          {result.message}
        </Alert>
      )}
    </div>
  )
}
