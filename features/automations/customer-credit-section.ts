import { createSlot } from '@/shell/base/feature-slot'

/** A customer's credit wallet and vouchers, on the profile. */
export const CustomerCreditSection = createSlot<{
  workspaceId: string
  customerId: string
  customerName: string
  canReceiveCredit: boolean
}>()
