/*
 * Renders one group of notification types, each row with a title and a set of channel toggles. The
 * row works out which channels to show, which are on and which are locked, and reports a new
 * choice as the full list of channels for that type. A toggle that is locked or not yet connected
 * does not switch; the unconnected one asks for its invite instead. Nothing is stored here, so the
 * toggles move when the preferences passed in change.
 */
import { Lock } from 'lucide-react'
import { useId } from 'react'
import { ToggleGroup, ToggleGroupItem } from '@/kit/forms/toggle-group'
import { cn } from '@/kit/foundation/cn'
import { ListGroup } from '@/kit/lists/list-group'
import { CHANNEL_ICONS, notificationTypeIcon } from '../notification-icons'
import {
  channelsIn,
  isChannelAvailable,
  isChannelConnected,
  NOTIFICATION_CHANNELS,
  type NotificationChannel,
  type NotificationChannels,
  type NotificationGroup,
  type NotificationPreferenceItem,
} from '../notification-preferences'
import { CHANNEL_LABELS, NOTIFICATIONS_COPY, notificationTypeCopy } from '../notifications-copy'

interface ChannelSwitching {
  channels: NotificationChannels
  onChannelsChange: (typeKey: string, chosen: NotificationChannel[]) => void
  /** The person tapped a channel that is not connected yet. */
  onChannelNeeded: (channel: NotificationChannel) => void
}

export function NotificationTypeGroup({ group, ...switching }: ChannelSwitching & { group: NotificationGroup }) {
  return (
    <ListGroup title={group.title}>
      {group.items.map((item) => (
        <NotificationTypeRow key={item.typeKey} item={item} {...switching} />
      ))}
    </ListGroup>
  )
}

function NotificationTypeRow(props: ChannelSwitching & { item: NotificationPreferenceItem }) {
  const { item, channels, onChannelsChange, onChannelNeeded } = props
  const captionId = useId()
  const Icon = notificationTypeIcon(item.typeKey)
  const { title, description } = notificationTypeCopy(item)

  // A channel appears only if the account offers it and this type supports it. Filtering
  // NOTIFICATION_CHANNELS also gives every row the same order, whatever order the item lists them
  // in.
  const shown = NOTIFICATION_CHANNELS.filter(
    (channel) => isChannelAvailable(channels, channel) && !item.unavailableChannels.includes(channel),
  )
  const on = shown.filter((channel) => item.channels.includes(channel))
  const isLocked = (channel: NotificationChannel) => item.lockedChannels.includes(channel)
  // The lock caption wins over the one for all channels off. With no lock and at least one channel
  // on, the result is false and no caption is drawn.
  const caption = shown.some(isLocked)
    ? NOTIFICATIONS_COPY.lockedCaption
    : on.length === 0 && NOTIFICATIONS_COPY.allOffCaption

  function change(pressed: string[]) {
    // Locked channels are put back in, so no tap can drop them from the choice.
    const chosen = channelsIn([...pressed, ...item.lockedChannels])
    // Arrays compare by reference, so the joined names are compared instead. If sms is locked and
    // the only one on, an empty pressed list still ends as 'sms' against 'sms', and no change is
    // reported.
    if (chosen.join() !== on.join()) onChannelsChange(item.typeKey, chosen)
  }

  return (
    // biome-ignore lint/a11y/useSemanticElements: the list around it is no ul
    <div role="listitem" data-slot="notification-type-row" className="group/row @container flex gap-3">
      <Icon aria-hidden className="mt-4 shrink-0 text-ink-2" />
      <div className="flex min-w-0 flex-1 @xl:flex-row flex-col gap-x-6 gap-y-3 border-line border-b pt-3 pb-4 group-last/row:border-b-0">
        <div className="min-w-0 flex-1">
          <p className="font-medium text-body">{title}</p>
          {description && <p className="text-body-sm text-ink-2">{description}</p>}
        </div>
        <div className="@xl:mt-1.5 flex @xl:w-76 flex-col gap-2">
          <ToggleGroup
            type="multiple"
            variant="outline"
            size="sm"
            spacing={2}
            className="flex-wrap"
            aria-label={NOTIFICATIONS_COPY.channelsOf(title)}
            aria-describedby={caption ? captionId : undefined}
            value={on}
            onValueChange={change}
          >
            {shown.map((channel) => (
              <ChannelToggle
                key={channel}
                channel={channel}
                locked={isLocked(channel)}
                connected={isChannelConnected(channels, channel)}
                onNeeded={() => onChannelNeeded(channel)}
              />
            ))}
          </ToggleGroup>
          {caption && (
            <p id={captionId} className="font-normal text-caption text-ink-2">
              {caption}
            </p>
          )}
        </div>
      </div>
    </div>
  )
}

interface ChannelToggleProps {
  channel: NotificationChannel
  locked: boolean
  connected: boolean
  onNeeded: () => void
}

function ChannelToggle({ channel, locked, connected, onNeeded }: ChannelToggleProps) {
  const Icon = CHANNEL_ICONS[channel]
  // A lock goes first: a locked channel never asks to be connected, even when it is not.
  const needsConnecting = !locked && !connected
  const fixed = locked || needsConnecting
  return (
    <ToggleGroupItem
      value={channel}
      aria-disabled={fixed || undefined}
      className={cn('touch-target', locked && 'cursor-default', needsConnecting && 'opacity-60')}
      onClick={(event) => {
        // aria-disabled, unlike disabled, still lets a click through. That is what allows an
        // unconnected channel to call onNeeded, and why the click of a fixed one has to be
        // cancelled by hand.
        if (fixed) event.preventDefault()
        if (needsConnecting) onNeeded()
      }}
    >
      <Icon aria-hidden />
      {CHANNEL_LABELS[channel]}
      {locked && <Lock aria-hidden className="size-3" />}
    </ToggleGroupItem>
  )
}
