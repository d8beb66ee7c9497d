/*
 * Asks the server whether the phone app itself needs an update, and shows the answer as a dialog
 * or a blocking screen. The check runs at start and on resume, at most once per gap unless it
 * fails. The policy turns the answer into a decision; accepting it opens the store, and putting it
 * off is stored per version.
 */
import { CircleArrowUp } from 'lucide-react'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { getAppInfo } from '@/core/app-info'
import { Button } from '@/kit/actions/button'
import { DialogDescription, DialogTitle } from '@/kit/overlays/dialog'
import { GateMark, GateScreen } from '../phone/gate-screen'
import { OfferDialog } from '../phone/offer-dialog'
import { useAppResume } from '../phone/plugin-listeners'
import {
  checkAppVersion,
  decideUpdatePrompt,
  openUpdateTarget,
  readSnoozeFromStorage,
  resolveUpdateTarget,
  snoozeUpdate,
  type UpdateDecision,
} from '../update-policy'
import { UPDATE_COPY } from './update-copy'

/**
 * Thirty minutes: 30 × 60 × 1,000 ms.
 */
const SHORTEST_GAP_MS = 1_800_000

function useUpdateDecision() {
  const [decision, setDecision] = useState<UpdateDecision>({ kind: 'none' })
  const checkedAt = useRef(0)

  async function check() {
    const info = getAppInfo()
    if (!info || Date.now() - checkedAt.current < SHORTEST_GAP_MS) return
    // Set before the request, so a resume while it is still running does not start a second one.
    checkedAt.current = Date.now()
    try {
      setDecision(decideUpdatePrompt(await checkAppVersion(info), Date.now(), readSnoozeFromStorage))
    } catch {
      // Forgets the failed attempt, so the next resume may check at once.
      checkedAt.current = 0
    }
  }

  const checkAtStart = useEffectEvent(check)
  useEffect(() => void checkAtStart(), [])
  useAppResume(check)
  return decision
}

/** Blocks the panel in an app that is no longer supported, and offers a newer app to one that still is. */
export function StoreUpdatePrompt() {
  const decision = useUpdateDecision()
  // Holds the decision that was put off, not a flag. A later check makes a new object, so a new
  // offer can open the dialog again.
  const [putOff, setPutOff] = useState<UpdateDecision>()
  if (decision.kind === 'none') return null
  const { check } = decision
  const { versionCode, versionName, notes } = check.latest ?? {}

  function openStore() {
    const info = getAppInfo()
    if (info) openUpdateTarget(resolveUpdateTarget(info, check))
  }

  function later() {
    // The stored snooze outlasts this component; the state below closes the dialog now.
    if (versionCode !== undefined) snoozeUpdate(versionCode)
    setPutOff(decision)
  }

  if (decision.kind === 'optional') {
    return (
      <OfferDialog
        open={putOff !== decision}
        title={UPDATE_COPY.optionalTitle(versionName)}
        description={notes || UPDATE_COPY.optionalText}
        acceptLabel={UPDATE_COPY.optionalAction}
        onAccept={openStore}
        onLater={later}
      />
    )
  }

  return (
    <GateScreen>
      <GateMark icon={CircleArrowUp} />
      <DialogTitle className="text-center">{UPDATE_COPY.requiredTitle}</DialogTitle>
      <DialogDescription className="text-body">{UPDATE_COPY.requiredText(versionName)}</DialogDescription>
      {notes && (
        <p className="mt-2 w-full whitespace-pre-line rounded-card bg-surface p-4 text-start text-body-sm shadow-card">
          {notes}
        </p>
      )}
      <Button size="lg" className="mt-4 w-full" onClick={openStore}>
        {UPDATE_COPY.requiredAction}
      </Button>
    </GateScreen>
  )
}
