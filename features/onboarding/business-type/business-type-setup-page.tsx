/*
 * Renders the setup step where the owner picks the kind of business, and saves that pick to the
 * workspace. The setup status supplies the stored type, the options and the step's position. A
 * pick made here wins over the stored type, and a type in the owner's own words is asked for only
 * under 'other'. Saving writes the type, reads the status again and then leaves for /home.
 */
import { useState } from 'react'
import { useRouter } from '@/core/router'
import { PERMISSION_COPY } from '@/core/shared-copy'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { workspaceApi } from '@/core/workspace/workspace-api'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { useCanManageAgent } from '@/features/assistant/use-can-manage-agent'
import { essentialSteps } from '@/features/home/get-started'
import { useSetupStatus } from '@/features/home/use-setup-status'
import { Button } from '@/kit/actions/button'
import { InlineRetryAlert } from '@/kit/feedback/inline-retry-alert'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { Input } from '@/kit/forms/input'
import { SetupStep } from '@/kit/setup/setup-step'
import { useFormExit } from '@/shell/base/use-form-exit'
import { useSave } from '@/shell/base/use-save'
import { ONBOARDING_COPY } from '../onboarding-copy'
import { BUSINESS_TYPE_LABEL_MAX, tidySpaces } from '../workspace-rules'
import { BUSINESS_TYPE_COPY } from './business-type-copy'

export function BusinessTypeSetupPage() {
  const router = useRouter()
  const workspaceId = useWorkspaceId()
  const { isOwner } = useWorkspaceAccess()
  const { data: status, error, mutate: reloadStatus } = useSetupStatus(workspaceId, useCanManageAgent())
  // Null until something is picked on this visit, so a status that loads later still shows its
  // stored type.
  const [chosenType, setChosenType] = useState<string | null>(null)
  const [typedLabel, setTypedLabel] = useState('')
  const exit = useFormExit(() => router.push('/home'))
  const { busy: isSaving, save } = useSave({ onSaved: exit })

  const businessType = chosenType ?? status?.businessType
  const label = tidySpaces(typedLabel)
  const steps = essentialSteps(status?.steps)
  // findIndex gives -1 while the status loads or when the step is not listed; 0 then shows it as
  // step 1. An index of 2 shows as step 3.
  const position = Math.max(
    steps.findIndex(({ key }) => key === 'business_type'),
    0,
  )
  const canChoose = isOwner && !isSaving
  // 'other' needs words of its own. The field starts empty even if 'other' is the stored type, so
  // saving stays off until something is typed.
  const canSave = canChoose && Boolean(businessType) && (businessType !== 'other' || label !== '')

  function submit() {
    if (!workspaceId || !businessType) return
    // The reload belongs to the save, so the button stays busy until the status shows the new
    // type, and the page is not left with the old one.
    void save(async () => {
      await workspaceApi.setBusinessType(workspaceId, businessType, label)
      await reloadStatus()
    })
  }

  return (
    <SetupStep
      step={position + 1}
      total={Math.max(steps.length, 1)}
      title={BUSINESS_TYPE_COPY.title}
      description={isOwner ? BUSINESS_TYPE_COPY.description : PERMISSION_COPY.businessTypeByOwner}
      footer={
        <Button type="button" size="lg" className="w-full" busy={isSaving} disabled={!canSave} onClick={submit}>
          {BUSINESS_TYPE_COPY.save}
        </Button>
      }
    >
      {error && !status && <InlineRetryAlert message={BUSINESS_TYPE_COPY.loadFailed} onRetry={() => reloadStatus()} />}
      {status && (
        <div className="flex flex-col gap-3">
          <ChoiceGroup aria-label={BUSINESS_TYPE_COPY.choices} value={businessType} onValueChange={setChosenType}>
            {status.businessTypeOptions?.map(({ key, labelFa }) => (
              <ChoiceTile key={key} value={key} label={labelFa} disabled={!canChoose} />
            ))}
          </ChoiceGroup>
          {businessType === 'other' && (
            <Input
              autoFocus
              aria-label={BUSINESS_TYPE_COPY.ownWords}
              placeholder={ONBOARDING_COPY.otherPlaceholder}
              maxLength={BUSINESS_TYPE_LABEL_MAX}
              disabled={!isOwner}
              value={typedLabel}
              onChange={(event) => setTypedLabel(event.target.value)}
            />
          )}
        </div>
      )}
    </SetupStep>
  )
}
