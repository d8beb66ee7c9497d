import useSWR from 'swr'
import { readAgainWhenShown } from '@/core/read-again'
import { depositsApi } from './deposits-api'
import { depositSettingsKey } from './payment-keys'

/** The policy for screens that only mention it, up to a minute old. An editor reads it afresh with `getSettings`. */
export const useDepositSettings = (workspaceId: string | null | undefined) =>
  useSWR(
    workspaceId ? depositSettingsKey(workspaceId) : null,
    ([, id]) => depositsApi.getSettings(id),
    readAgainWhenShown(),
  )
