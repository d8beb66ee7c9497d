/*
 * Brings the platform's own surveys to a workspace's owner and keeps her answers. The command
 * creates an invitation, and the routes move its `progress` from 'sent' over 'opened' to
 * 'finished', while `hiddenUntil` puts it out of sight for a time. Both live on the stored
 * invitation, which is all the state there is. Each route first makes sure that the owner herself
 * is signed in.
 */
import { z } from 'zod'
import type { PendingOwnerSurvey } from '@/features/surveys/model/survey'
import { askOwner, finishedAnswers } from '../books/surveys'
import { ok, refuse } from '../platform/answers'
import { DAY } from '../platform/clock'
import { type Area, command, route, type WorkspaceContext } from '../platform/route'
import { ownerInvitations } from '../records/surveys'
import { answersField } from './survey-input'

const OWNER_SURVEYS_COPY = { notHers: 'این نظرسنجی را فقط خود مالک جواب می‌دهد.' }

/**
 * Added to `now` when she puts a survey off, so it has to be in the clock's unit.
 */
const PUT_OFF_FOR = 3 * DAY

export const askOwnerCommand = command(
  'ask-owner',
  { about: 'The platform sends the owner its own survey.', input: z.object({}) },
  ({ store, workspace }) => ({ invitationId: askOwner(store, workspace.id).id }),
)

/**
 * Shared by the routes that work on a single invitation. `as const` keeps 'owner' a literal type
 * instead of widening it to string.
 */
const ONE_INVITATION = { need: 'owner', record: ownerInvitations } as const

/** The support team, signed in as the owner, would be judging the platform in her name. */
function requireOwnerHerself({ session }: WorkspaceContext) {
  if (session.supportUntil !== null) refuse(403, 'SUPPORT_SESSION_BLOCKED', OWNER_SURVEYS_COPY.notHers)
}

export const ownerSurveysArea: Area = {
  routes: [
    route('GET /me/surveys/pending', { need: 'owner' }, (context) => {
      requireOwnerHerself(context)
      const { store, now, workspace, account } = context
      // A survey that was opened but not finished stays on the list together with its saved
      // answers, so she can go on where she stopped. One that was put off is back at the very
      // moment `hiddenUntil` is reached.
      const items = store
        .list(ownerInvitations, { workspaceId: workspace.id, accountId: account.id })
        .filter(({ progress, hiddenUntil }) => progress !== 'finished' && hiddenUntil <= now)
        .map(({ id, title, definition, answers }) => ({ invitationId: id, title, definition, answers }))
      return ok({ items: items satisfies PendingOwnerSurvey[] })
    }),

    route('POST /me/surveys/:id/opened', ONE_INVITATION, (context) => {
      requireOwnerHerself(context)
      const { store, record } = context
      // Only a sent invitation moves on, so opening a finished one again does not set it back.
      if (record.progress === 'sent') store.put(ownerInvitations, { ...record, progress: 'opened' })
      return ok()
    }),

    route(
      'PUT /me/surveys/:id/answers',
      { ...ONE_INVITATION, body: z.object({ answers: answersField, finish: z.boolean() }) },
      (context) => {
        requireOwnerHerself(context)
        const { store, record, body } = context
        // An autosave may be overtaken by the finish on its way here, and must not undo it.
        if (record.progress === 'finished') return ok()
        // Only the finish is held against the survey's definition; an autosave is stored as it
        // came, since it may be half done.
        const answers = body.finish ? finishedAnswers(record.definition, body.answers) : body.answers
        // The answers sent replace the stored ones as a whole, so each save has to carry them all.
        store.put(ownerInvitations, { ...record, answers, progress: body.finish ? 'finished' : 'opened' })
        return ok()
      },
    ),

    route('POST /me/surveys/:id/later', ONE_INVITATION, (context) => {
      requireOwnerHerself(context)
      const { store, now, record } = context
      // Progress and answers stay as they are. Putting it off again counts three days from the new
      // moment, not from the old date.
      store.put(ownerInvitations, { ...record, hiddenUntil: now + PUT_OFF_FOR })
      return ok()
    }),
  ],
  commands: [askOwnerCommand],
}
