/*
 * Offers the way into team buying and, once that is on, the way back. It holds no state: the
 * caller passes the mode and changes it in the two callbacks, after which the other form is drawn.
 */
import { Users } from 'lucide-react'
import { Button } from '@/kit/actions/button'
import { Card } from '@/kit/containers/card'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { IconCircle } from '@/kit/marks/icon-circle'
import { SHOP_COPY } from './shop-copy'

interface TeamPurchasePromptProps {
  isTeamMode: boolean
  onEnableTeam: () => void
  onBackToSolo: () => void
}

export function TeamPurchasePrompt({ isTeamMode, onEnableTeam, onBackToSolo }: TeamPurchasePromptProps) {
  // Solo mode shows a single row that acts as a button. `type="button"` keeps it from submitting a
  // form it might stand in.
  if (!isTeamMode) {
    return (
      <ListGroup>
        <ListRow asChild title={SHOP_COPY.team} description={SHOP_COPY.teamHint}>
          <button type="button" onClick={onEnableTeam} />
        </ListRow>
      </ListGroup>
    )
  }
  return (
    <Card size="sm" className="px-4 sm:flex-row sm:items-center">
      <div className="flex flex-1 items-center gap-3">
        <IconCircle>
          <Users />
        </IconCircle>
        <div>
          <h2 className="font-semibold">{SHOP_COPY.teamOn}</h2>
          <p className="text-body-sm text-ink-2">{SHOP_COPY.teamOnHint}</p>
        </div>
      </div>
      <Button variant="neutral" onClick={onBackToSolo}>
        {SHOP_COPY.backToSolo}
      </Button>
    </Card>
  )
}
