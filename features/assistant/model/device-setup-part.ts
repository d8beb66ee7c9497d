// The assistant's request to install the app on this device and switch its notifications on.
import { readFields } from '@/core/api/read-answer'
import { setFlag, trimmedText, withoutAbsent } from './read-values'

const DEFAULT_PROMPT = 'اپ را نصب کنید و اعلان‌ها را روشن کنید.'
const PROMPT_MAX = 160

export interface DeviceSetupPart {
  id: string
  promptFa: string
  answered?: true
}

export function parseDeviceSetupPart(value: unknown): DeviceSetupPart | null {
  const sent = readFields(value)
  const id = trimmedText(sent.id)
  const promptFa = trimmedText(sent.promptFa, PROMPT_MAX) ?? DEFAULT_PROMPT
  return id ? withoutAbsent({ id, promptFa, answered: setFlag(sent.answered) }) : null
}
