/*
 * Lays out the loaded preferences: the invite card on top, the groups of notification types, then
 * the connected channels. It also links the list to the invite, since a tap on an unconnected
 * channel shows a toast, makes that channel the wanted one and scrolls to its card.
 */
import { Bell } from 'lucide-react'
import { useState } from 'react'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { toast } from '@/kit/feedback/toast'
import type { NotificationChannel, NotificationPreferences } from '../notification-preferences'
import { NOTIFICATIONS_COPY } from '../notifications-copy'
import { ChannelInvite, type InvitedChannel, scrollToInvite } from './channel-invite'
import { ConnectedChannels } from './connected-channels'
import { NotificationTypeGroup } from './notification-type-group'
import type { BaleControls } from './use-bale-link'
import type { PushControls } from './use-push-controls'

interface NotificationSettingsViewProps {
  preferences: NotificationPreferences
  bale: BaleControls
  push: PushControls
  onChannelsChange: (typeKey: string, chosen: NotificationChannel[]) => void
}

export function NotificationSettingsView({ preferences, bale, push, onChannelsChange }: NotificationSettingsViewProps) {
  const { channels, groups } = preferences
  const [neededChannel, setNeededChannel] = useState<InvitedChannel>()

  function askToConnect(channel: NotificationChannel) {
    // SMS has no invite card; leaving here also narrows the channel to what the state accepts.
    if (channel === 'sms') return
    const text = channel === 'bale' ? NOTIFICATIONS_COPY.baleFirstToast : NOTIFICATIONS_COPY.pushFirstToast
    toast(text, { id: 'channel-needed' })
    setNeededChannel(channel)
    // The wanted card may not exist yet: with the Bale card showing, a tap on push swaps it only
    // at the next render. Waiting a frame lets that happen before the scroll.
    requestAnimationFrame(() => scrollToInvite(channel))
  }

  // Stands below the hook because hooks may not be skipped between renders.
  if (groups.length === 0) return <AppEmptyState icon={Bell} title={NOTIFICATIONS_COPY.emptyTitle} />

  return (
    <>
      <ChannelInvite channels={channels} neededChannel={neededChannel} bale={bale} push={push} />
      {groups.map((group) => (
        <NotificationTypeGroup
          key={group.key}
          group={group}
          channels={channels}
          onChannelsChange={onChannelsChange}
          onChannelNeeded={askToConnect}
        />
      ))}
      <ConnectedChannels channels={channels} bale={bale} push={push} />
    </>
  )
}
