/*
 * Derives the scripted conversation from the intro state: four lines cut at the revealed count,
 * with the owner's answers placed among them. Nothing is stored, so the same state and first name
 * give the same rows and ids.
 */
import { BUSINESS_TYPE_OPTIONS } from './business-types'
import { type IntroState, introPrompt, NAME_ASKED, TYPE_ASKED } from './intro-state'
import { ONBOARDING_COPY } from './onboarding-copy'

export interface IntroLine {
  id: string
  role: 'assistant' | 'user'
  text: string
}

function script(firstName?: string | null) {
  const { greeting, help, askName, askType } = ONBOARDING_COPY
  return [greeting(firstName?.trim()), help, askName, askType]
}

export function nextScriptedLine(state: IntroState, firstName?: string | null): string | null {
  return introPrompt(state) === 'typing' ? (script(firstName)[state.revealed] ?? null) : null
}

/** How long the assistant seems to be typing a line. */
export function revealDelayMs(line: string, reducedMotion = false): number {
  // Up to 16 characters the floor of 1600 ms holds, and from 56 on the ceiling of 2600.
  return reducedMotion ? 300 : Math.min(Math.max(1200 + 25 * line.length, 1600), 2600)
}

function typeAnswer({ businessType, businessTypeLabel }: IntroState) {
  // Blank words fall through to the option's own label. A type missing from the options gives
  // undefined, and then no answer row appears.
  const ownWords = businessType === 'other' && businessTypeLabel?.trim()
  return ownWords || BUSINESS_TYPE_OPTIONS.find(({ key }) => key === businessType)?.labelFa
}

/** The conversation so far: the revealed lines with the owner's answers between them. */
export function introLines(state: IntroState, firstName?: string | null): IntroLine[] {
  const lines = script(firstName)
    .slice(0, state.revealed)
    .map((text, position): IntroLine => ({ id: `intro-${position}`, role: 'assistant', text }))
  // Index 3 lies right after the name question and before the type question, if that is already
  // revealed.
  if (state.revealed >= NAME_ASKED && state.name) {
    lines.splice(NAME_ASKED, 0, { id: 'intro-name', role: 'user', text: state.name })
  }
  const type = state.revealed >= TYPE_ASKED && typeAnswer(state)
  if (type) lines.push({ id: 'intro-type', role: 'user', text: type })
  return lines
}
