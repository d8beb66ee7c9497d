/*
 * Translates between the policy and the choice sheet, which deals in strings: choicesOf builds a
 * sheet's title, current value and options from the settings, and pickedFields turns the picked
 * string back into a change to save.
 */
import type { Choices } from '@/shell/base/sheets/choice-sheet'
import { type DepositSettings, PAYMENT_WINDOW_OPTIONS } from '../deposit-settings'
import {
  APPLIES_TO_HINTS,
  APPLIES_TO_LABELS,
  OUTCOME_SENTENCES,
  POLICY_COPY,
  SETTINGS_COPY,
  TERMS_COPY,
} from './policy-copy'
import { optionsWith } from './policy-editor'

/**
 * Each name must be a key of DepositSettings, since pickedFields uses it as the key of the change.
 * Adding one makes choicesOf fail to compile until it has an entry.
 */
export type ChoiceField = 'appliesTo' | 'paymentWindowMinutes' | 'lateCancelOutcome'

/** The fields that are changed by one pick in a sheet. */
export const choicesOf = (settings: DepositSettings): Record<ChoiceField, Choices> => ({
  appliesTo: {
    title: POLICY_COPY.appliesTo,
    value: settings.appliesTo,
    options: (['all', 'new_customers'] as const).map((value) => ({
      value,
      label: APPLIES_TO_LABELS[value],
      description: APPLIES_TO_HINTS[value],
    })),
  },
  paymentWindowMinutes: {
    title: TERMS_COPY.window,
    description: TERMS_COPY.windowHint,
    value: String(settings.paymentWindowMinutes),
    options: optionsWith(PAYMENT_WINDOW_OPTIONS, settings.paymentWindowMinutes).map((minutes) => ({
      value: String(minutes),
      label: TERMS_COPY.afterBooking(minutes),
    })),
  },
  lateCancelOutcome: {
    title: SETTINGS_COPY.lateCancelTitle,
    description: SETTINGS_COPY.lateCancelHint,
    value: settings.lateCancelOutcome,
    options: Object.entries(OUTCOME_SENTENCES).map(([value, label]) => ({ value, label })),
  },
})

/**
 * Minutes are the one numeric choice: picking '30' must save the number 30, while 'refund' is
 * saved as it is.
 */
export const pickedFields = (field: ChoiceField, picked: string): Partial<DepositSettings> => ({
  [field]: field === 'paymentWindowMinutes' ? Number(picked) : picked,
})
