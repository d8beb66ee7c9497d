/*
 * Turns a setup status into the five steps of the onboarding header. The essential steps decide
 * the middle three, readiness marks them all, and without a workspace nothing counts as done.
 */
import type { SetupStatus } from '@/core/workspace/workspace-api'
import { type EssentialStepKey, essentialSteps, isWorkspaceBookable } from '@/features/home/get-started'

/**
 * The order of these keys is the order of the steps on screen.
 */
const STEP_LABELS = {
  workspace: 'مجموعه',
  hours: 'ساعت کاری',
  services: 'خدمات',
  page: 'صفحهٔ اختصاصی',
  ready: 'آماده',
}

type StepKey = keyof typeof STEP_LABELS

export interface OnboardingProgressStep {
  key: StepKey
  labelFa: string
  done: boolean
  current: boolean
}

export function onboardingProgress(
  status: SetupStatus | null | undefined,
  hasWorkspace: boolean,
): OnboardingProgressStep[] {
  const isReady = status ? isWorkspaceBookable(status) || status.onboarding?.mode === 'done' : false
  const isDone = (key: EssentialStepKey) =>
    isReady || essentialSteps(status?.steps).some((step) => step.key === key && step.done === true)
  const reached: Record<StepKey, boolean> = {
    workspace: true,
    hours: isDone('working_hours'),
    services: isDone('services'),
    page: isDone('online_page'),
    ready: isReady,
  }

  const steps = (Object.keys(STEP_LABELS) as StepKey[]).map((key) => ({
    key,
    labelFa: STEP_LABELS[key],
    done: hasWorkspace && reached[key],
  }))
  // The first open step is the current one. With all five done `find` gives undefined, which
  // equals no step, so none is marked.
  const current = steps.find(({ done }) => !done)
  return steps.map((step) => ({ ...step, current: step === current }))
}
