/*
 * Checks planDashboard as a plain function, with no store or component. A case lays its facts over
 * one base, an owner of w1 at /home, and later facts win over earlier ones. The tables go through
 * the view, the redirect, the pin with the stale hint, and the start of the onboarding.
 */
import { expect, test } from 'vitest'
import { type DashboardFacts, planDashboard } from './plan-dashboard'

type Facts = Partial<DashboardFacts>

/** An owner on the home screen whose setup status could not be read. */
const plan = (...facts: Facts[]) =>
  planDashboard(
    Object.assign(
      {
        path: '/home',
        hasAnyWorkspace: true,
        workspace: { id: 'w1', name: 'سالن', businessType: 'other' },
        isOwner: true,
        setup: undefined,
        isSetupLoading: false,
        hint: null,
        actionsDisabled: false,
        stickyWorkspaceId: null,
        releasedWorkspaceIds: [],
        sessions: {},
      },
      ...facts,
    ),
  )

/**
 * What is in more lands beside onboarding, not inside it. Facts are merged one level deep, so a
 * second setup in the same case would replace this one whole.
 */
const inMode = (mode: string, more?: object): Facts => ({
  setup: { onboarding: { mode, sessionId: 'stored' }, ...more },
})
const chat = inMode('chat')
/**
 * Both fields are needed for a complete setup: the case with isBookable alone still expects the
 * onboarding.
 */
const complete = inMode('chat', { isBookable: true, completedAt: '1405-08-18T10:00' })
const loading = { isSetupLoading: true }
const hinted = { hint: { sessionId: 'hinted' } }
const pinned = { stickyWorkspaceId: 'w1' }
const released = { releasedWorkspaceIds: ['w1'] }
const nobody = { hasAnyWorkspace: false, workspace: null, isOwner: false }
/**
 * The trailing slash is deliberate input: the address must still count as the creation page, while
 * /workspaces/newer further down must not.
 */
const creating = { path: '/workspaces/new/' }

// The last three rows differ in the loading flag and the hint. While the status loads, the mode is
// pending and a hint is enough for the onboarding; once loading has ended without a status, the
// mode is null and the same hint no longer counts.
test.each<[string, Facts[], string]>([
  ['no workspace', [nobody], 'onboarding'],
  ['staff making a business of their own', [creating, { isOwner: false }], 'onboarding'],
  ['a released owner making another', [creating, released], 'onboarding'],
  ['an admin', [chat, { isOwner: false }], 'panel'],
  ['a chat under way', [chat], 'onboarding'],
  ['a chat that the owner left', [chat, released, pinned], 'panel'],
  ['a chat whose assistant may not act', [chat, { actionsDisabled: true }], 'panel'],
  ['a chat whose setup is complete', [complete], 'panel'],
  ['a chat that is bookable but not complete', [inMode('chat', { isBookable: true })], 'onboarding'],
  ['a finished chat', [inMode('done'), hinted], 'panel'],
  ['a finished chat that is on screen', [inMode('done'), pinned], 'onboarding'],
  ["another workspace's pin", [{ stickyWorkspaceId: 'w2' }], 'panel'],
  ['a pin before its workspace is selected', [pinned, { workspace: null, isOwner: false }], 'onboarding'],
  ['a status on its way', [loading], 'panel'],
  ['a status on its way, with a hint', [loading, hinted], 'onboarding'],
  ['a status that failed, with a hint', [hinted], 'panel'],
])('%s', (_, facts, view) => {
  expect(plan(...facts).view).toBe(view)

  // From wherever one comes, one redirect is enough.
  for (const path of ['/home', '/onboarding/', '/customers', '/workspaces/new/x']) {
    // The path given here overrides the one in the case's facts. A finished chat at /onboarding/
    // is sent to /home, and planning again from /home must give the same view and no redirect, or
    // the two addresses could send the viewer round in a loop.
    const first = plan(...facts, { path })
    expect(plan(...facts, { path: first.redirect ?? path })).toMatchObject({ view: first.view, redirect: null })
  }
})

test.each<[Facts[], string | null]>([
  [[nobody], '/onboarding'],
  [[nobody, { path: '/workspaces/newer' }], '/onboarding'],
  [[chat, creating], null],
  [[creating, pinned], '/onboarding'],
  [[inMode('done'), { path: '/onboarding/' }], '/home'],
  [[inMode('done'), { path: '/customers' }], null],
])('%j goes to %s', (facts, redirect) => expect(plan(...facts).redirect).toBe(redirect))

// Only a chat known from the status is pinned, so a hint alone is not enough. A hint is never
// stale while the status loads, but it is once loading ends with no chat or with a complete setup.
test.each<[string, Facts[], boolean, boolean]>([
  ['a chat under way', [chat], true, false],
  ['a chat behind the creation of another business', [chat, creating], false, false],
  ['a hint alone', [loading, hinted], false, false],
  ['a failed status', [hinted], false, true],
  ['a complete setup', [complete], false, true],
])('%s: pin %s', (_, facts, shouldStick, isHintStale) =>
  expect(plan(...facts)).toMatchObject({ shouldStick, isHintStale }),
)

/**
 * Name and type come from the base workspace. The type stays 'other' even where the status says
 * 'spa', since the workspace's own value goes first; its label is missing there, so the status
 * fills it in.
 */
const resume = (sessionId: string | null, businessTypeLabel: string | null = null) => ({
  kind: 'resume',
  workspaceId: 'w1',
  name: 'سالن',
  businessType: 'other',
  businessTypeLabel,
  sessionId,
})

// Sessions are tried in order: remembered by this page, stored on the server, then hinted, the
// last only while loading. With none found, null means wait for the status, while resume(null)
// means go on without a session.
test.each<[string, Facts[], object | null]>([
  ['no workspace', [nobody], { kind: 'intro' }],
  ['another business', [chat, creating], { kind: 'intro' }],
  ['a business just made', [creating, pinned], resume(null)],
  ['a session of this page', [chat, hinted, { sessions: { w1: 'remembered' } }], resume('remembered')],
  [
    "the server's session",
    [inMode('chat', { businessType: 'spa', businessTypeLabel: 'تتو' }), hinted],
    resume('stored', 'تتو'),
  ],
  ['a hint while the status loads', [loading, hinted], resume('hinted')],
  ['a hint once the status has failed', [pinned, hinted], resume(null)],
  ['nothing known yet', [loading, pinned], null],
])('the onboarding starts from %s', (_, facts, start) => expect(plan(...facts).start).toEqual(start))
