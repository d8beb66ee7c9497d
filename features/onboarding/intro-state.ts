// The scripted introduction: four lines, the business's name and type, then its creation and the assistant's kickoff.
import { validateBusinessTypeLabel, validateWorkspaceName } from './workspace-rules'

/** The shortest time the handoff screen stays before the panel opens. */
export const HANDOFF_DELAY_MS = 3000

/** How many lines are shown once the name, and then the type, has been asked for. */
export const NAME_ASKED = 3
export const TYPE_ASKED = 4

/**
 * The plain path is intro, creating, kickoff, chat. Retry leads from a failed status back to the
 * step that failed, and chat can return to kickoff. No action leads out of disabled.
 */
export type IntroStatus =
  'intro' | 'creating' | 'kickoff' | 'chat' | 'create_failed' | 'kickoff_failed' | 'disabled' | 'handoff'

export interface IntroState {
  /**
   * Runs from 0 to 4 and is also the index of the next scripted line.
   */
  revealed: number
  name: string | null
  businessType: string | null
  businessTypeLabel: string | null
  /** The owner chose "other" and is being asked for their own words. */
  otherPending: boolean
  workspaceId: string | null
  /**
   * Can be set while the kickoff still streams, and then outlasts a failure and its retry.
   */
  sessionId: string | null
  status: IntroStatus
  /** Shown with the retry button. */
  errorFa: string | null
}

/** What is known of a workspace whose onboarding goes on. */
export interface IntroResume {
  workspaceId: string
  name?: string | null
  businessType?: string | null
  businessTypeLabel?: string | null
  sessionId?: string | null
}

export type IntroAction =
  | { type: 'reveal' | 'retry' | 'resume_kickoff' | 'disabled' | 'model_down' }
  | { type: 'name'; name: string }
  | { type: 'other'; pending: boolean }
  | { type: 'business_type'; businessType: string; label?: string | null }
  | { type: 'created'; workspaceId: string }
  | { type: 'session' | 'kickoff_done'; sessionId: string }
  | { type: 'create_failed' | 'kickoff_failed'; messageFa: string }

export type IntroPrompt = 'typing' | 'name' | 'business_type' | 'business_type_other' | 'busy' | 'retry' | 'none'

/**
 * A resumed workspace skips the script: all four lines count as revealed, and a known session
 * leads to chat, an unknown one to kickoff.
 */
export function initialIntroState(resume?: IntroResume | null): IntroState {
  const resumedStatus = resume?.sessionId ? 'chat' : 'kickoff'
  return {
    revealed: resume ? TYPE_ASKED : 0,
    name: resume?.name ?? null,
    businessType: resume?.businessType ?? null,
    businessTypeLabel: resume?.businessTypeLabel ?? null,
    otherPending: false,
    workspaceId: resume?.workspaceId ?? null,
    sessionId: resume?.sessionId ?? null,
    status: resume ? resumedStatus : 'intro',
    errorFa: null,
  }
}

/** What the screen is waiting for. */
export function introPrompt({ status, revealed, name, otherPending }: IntroState): IntroPrompt {
  // The status is judged first, so the line count and the name matter only during the intro.
  if (status === 'creating' || status === 'kickoff') return 'busy'
  if (status === 'create_failed' || status === 'kickoff_failed') return 'retry'
  if (status !== 'intro') return 'none'
  if (revealed >= TYPE_ASKED) return otherPending ? 'business_type_other' : 'business_type'
  // At three lines the name decides: without one the script waits, and with one it types the
  // fourth line.
  return revealed === NAME_ASKED && !name ? 'name' : 'typing'
}

/**
 * Besides the right line count this asks for a stored name and no type yet, so a second choice is
 * refused.
 */
function awaitsType({ status, revealed, name, businessType }: IntroState) {
  return status === 'intro' && revealed === TYPE_ASKED && Boolean(name) && !businessType
}

/**
 * Only the name changes here. That alone turns the prompt from name back to typing, which lets the
 * type question follow.
 */
function withName(state: IntroState, text: string): IntroState {
  const checked = validateWorkspaceName(text)
  return checked.ok ? { ...state, name: checked.name } : state
}

function withType(state: IntroState, businessType: string, label?: string | null): IntroState {
  // Only "other" needs words, and a missing label is checked as an empty text. For the remaining
  // types checked stays null, so a label sent along with them is dropped.
  const checked = businessType === 'other' ? validateBusinessTypeLabel(label ?? '') : null
  if (checked && !checked.ok) return state
  const businessTypeLabel = checked?.label ?? null
  // The type and the creating status are set together, so no second type can be accepted in
  // between.
  return { ...state, businessType, businessTypeLabel, otherPending: false, status: 'creating', errorFa: null }
}

/** An action that does not fit the state gives the same state back. */
export function introReducer(state: IntroState, action: IntroAction): IntroState {
  const isIn = (...statuses: IntroStatus[]) => statuses.includes(state.status)
  // Clears the old error unless the caller passes a new one: more is spread last and therefore
  // wins.
  const moveTo = (status: IntroStatus, more?: Partial<IntroState>) => ({ ...state, status, errorFa: null, ...more })

  switch (action.type) {
    case 'reveal':
      // The prompt is the gate, so a late timer cannot run past a question that is still open.
      return introPrompt(state) === 'typing' ? { ...state, revealed: state.revealed + 1 } : state
    case 'name':
      return introPrompt(state) === 'name' ? withName(state, action.name) : state
    case 'other':
      // Repeating the present value gives back the same object.
      return awaitsType(state) && state.otherPending !== action.pending
        ? { ...state, otherPending: action.pending }
        : state
    case 'business_type':
      return awaitsType(state) ? withType(state, action.businessType, action.label) : state
    case 'created':
      // Once the status has moved on, a second workspace id is ignored and the first one stays.
      return isIn('creating') ? moveTo('kickoff', { workspaceId: action.workspaceId }) : state
    case 'create_failed':
      return isIn('creating') ? moveTo('create_failed', { errorFa: action.messageFa }) : state
    case 'session':
      // Stores the id early but leaves the status alone; kickoff_done is what opens the chat.
      return isIn('kickoff') ? { ...state, sessionId: action.sessionId } : state
    case 'kickoff_done':
      // Also accepted after a failure, and then the error is cleared.
      return isIn('kickoff', 'kickoff_failed') ? moveTo('chat', { sessionId: action.sessionId }) : state
    case 'kickoff_failed':
      return isIn('kickoff') ? moveTo('kickoff_failed', { errorFa: action.messageFa }) : state
    case 'retry':
      if (isIn('create_failed')) return moveTo('creating')
      // The workspace id is still in the state, so this retry repeats the kickoff and not the
      // creation.
      return isIn('kickoff_failed') ? moveTo('kickoff') : state
    case 'resume_kickoff':
      // A kickoff needs a workspace to run in, so a chat without one stays as it is.
      return isIn('chat') && state.workspaceId ? moveTo('kickoff') : state
    case 'disabled':
      // A running chat is not interrupted, and being disabled twice changes nothing.
      return isIn('chat', 'disabled') ? state : moveTo('disabled')
    case 'model_down':
      // Creating is left out of the statuses, as there is no workspace yet to hand over.
      return isIn('kickoff', 'kickoff_failed', 'chat') && state.workspaceId ? moveTo('handoff') : state
    default:
      return state
  }
}
