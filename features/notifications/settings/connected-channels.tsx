/*
 * Lists the channels that already work, each with a button to cut it off, as the counterpart of
 * the invite card. The connection state comes from the loaded preferences and the push controls,
 * and the buttons run the actions of those same controls.
 */
import { type AppItem, AppItemGroup } from '@/kit/lists/app-item-group'
import { ListGroup } from '@/kit/lists/list-group'
import { CHANNEL_ICONS } from '../notification-icons'
import type { NotificationChannels } from '../notification-preferences'
import { CHANNEL_LABELS, NOTIFICATIONS_COPY } from '../notifications-copy'
import { ChannelActionButton } from './channel-action-button'
import type { BaleControls } from './use-bale-link'
import type { PushControls } from './use-push-controls'

interface ConnectedChannelsProps {
  channels: NotificationChannels
  bale: BaleControls
  push: PushControls
}

export function ConnectedChannels({ channels, bale, push }: ConnectedChannelsProps) {
  const items: AppItem[] = []
  // Availability is not asked here, so a linked account can still be disconnected when Bale is no
  // longer offered.
  if (channels.bale.connected) {
    items.push({
      id: 'bale',
      icon: CHANNEL_ICONS.bale,
      title: CHANNEL_LABELS.bale,
      description: NOTIFICATIONS_COPY.baleConnectedCaption(channels.bale.username),
      action: <ChannelActionButton action={bale.disconnect}>{NOTIFICATIONS_COPY.baleDisconnect}</ChannelActionButton>,
    })
  }
  // Tied to the device in hand: push that is on only on another device adds no row.
  if (channels.push.available && push.pushOnThisDevice) {
    items.push({
      id: 'push',
      icon: CHANNEL_ICONS.push,
      title: CHANNEL_LABELS.push,
      description: NOTIFICATIONS_COPY.pushConnectedCaption,
      action: <ChannelActionButton action={push.disable}>{NOTIFICATIONS_COPY.pushDisable}</ChannelActionButton>,
    })
  }
  // Avoids a section heading with nothing under it.
  if (items.length === 0) return null

  return (
    <ListGroup title={NOTIFICATIONS_COPY.connectedSection}>
      <AppItemGroup items={items} />
    </ListGroup>
  )
}
