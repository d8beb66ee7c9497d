/*
 * Works out which buttons a visit's footer holds from its stage and a few facts about deposit,
 * time and payment. It touches no state, and the order of the returned list is the order on
 * screen.
 */
import type { DepositStatus } from '@/features/payments/deposit'
import type { OrderStage } from '../rules/order-stage'

export type StageAction =
  'review' | 'reject' | 'waive' | 'confirm' | 'no_show' | 'arrived' | 'collect' | 'close' | 'rebook'

export interface StageFacts {
  stage: Pick<OrderStage, 'primary' | 'canNoShow'>
  depositStatus?: DepositStatus
  managesDeposits: boolean
  ended: boolean
  canCollect: boolean
}

/** The buttons of a visit's footer, from the start of the row. */
export function stageActions({ stage, depositStatus, managesDeposits, ended, canCollect }: StageFacts): StageAction[] {
  switch (stage.primary) {
    case 'confirm':
      // A receipt under review holds back both confirming and rejecting; whoever does not manage
      // deposits gets no button.
      if (depositStatus === 'under_review') return managesDeposits ? ['review'] : []
      return ['reject', depositStatus === 'awaiting_payment' ? 'waive' : 'confirm']
    case 'arrived': {
      // Once the visit's time is over, closing replaces the arrival.
      const main = ended ? 'close' : 'arrived'
      return stage.canNoShow ? ['no_show', main] : [main]
    }
    case 'close':
      // With nothing to collect, closing is offered even before the end; otherwise it waits for
      // `ended`.
      if (!canCollect) return ['close']
      return ended ? ['collect', 'close'] : ['collect']
    case 'rebook':
      return ['rebook']
    case null:
      return []
  }
}
