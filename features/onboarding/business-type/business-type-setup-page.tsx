import { useRef, useState } from 'react'
import { toastQuietFailure } from '@/core/api/toast-quiet-failure'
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
import { Spinner } from '@/kit/feedback/spinner'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { Input } from '@/kit/forms/input'
import { SetupStep } from '@/kit/setup/setup-step'
import { ONBOARDING_COPY } from '../onboarding-copy'
import { BUSINESS_TYPE_LABEL_MAX, tidySpaces } from '../workspace-rules'
import { BUSINESS_TYPE_COPY } from './business-type-copy'

/** The browser takes a field behind the sticky footer for visible, and would leave it there. */
function focusInView(field: HTMLInputElement | null) {
  field?.focus({ preventScroll: true })
  field?.scrollIntoView({ block: 'center' })
}

export function BusinessTypeSetupPage() {
  const router = useRouter()
  const workspaceId = useWorkspaceId()
  const { isOwner } = useWorkspaceAccess()
  const { data: status, error, mutate: reloadStatus } = useSetupStatus(workspaceId, useCanManageAgent())
  const page = useRef<HTMLElement>(null)
  const [chosenType, setChosenType] = useState<string | null>(null)
  const [typedLabel, setTypedLabel] = useState('')
  const [isSaving, setSaving] = useState(false)

  const businessType = chosenType ?? status?.businessType
  const label = tidySpaces(typedLabel)
  const steps = essentialSteps(status?.steps)
  const position = Math.max(
    steps.findIndex(({ key }) => key === 'business_type'),
    0,
  )
  const canChoose = isOwner && !isSaving
  const canSave = canChoose && Boolean(businessType) && (businessType !== 'other' || label !== '')

  async function save() {
    if (!workspaceId || !businessType) return
    setSaving(true)
    try {
      await workspaceApi.setBusinessType(workspaceId, businessType, label)
      await reloadStatus()
      // Somebody who went elsewhere during a slow save stays there.
      if (page.current) router.push('/home')
    } catch (failure) {
      toastQuietFailure(failure)
    } finally {
      setSaving(false)
    }
  }

  return (
    <SetupStep
      ref={page}
      step={position + 1}
      total={Math.max(steps.length, 1)}
      title={BUSINESS_TYPE_COPY.title}
      description={isOwner ? BUSINESS_TYPE_COPY.description : PERMISSION_COPY.businessTypeByOwner}
      footer={
        <Button type="button" size="lg" className="w-full" disabled={!canSave} onClick={save}>
          {isSaving && <Spinner />}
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
              ref={focusInView}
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
