/*
 * Picks the single card that invites the person to connect Bale or to turn on push, and draws it.
 * The choice depends on which channels the account offers, what is already connected, the push
 * state of this device and the channel last tapped in the list. scrollToInvite finds the drawn
 * card through an id that both sides build with inviteId.
 */
import type { ReactNode } from 'react'
import { Card } from '@/kit/containers/card'
import { IconCircle } from '@/kit/marks/icon-circle'
import type { BusyAction } from '@/shell/base/use-busy-action'
import { CHANNEL_ICONS } from '../notification-icons'
import type { NotificationChannels } from '../notification-preferences'
import { NOTIFICATIONS_COPY } from '../notifications-copy'
import { ChannelActionButton } from './channel-action-button'
import type { BaleControls } from './use-bale-link'
import type { PushControls } from './use-push-controls'

export type InvitedChannel = 'bale' | 'push'

const inviteId = (channel: InvitedChannel) => `channel-invite-${channel}`

export function scrollToInvite(channel: InvitedChannel) {
  // The card may not be on the page, for instance when push is hidden on this device; then nothing
  // scrolls.
  document.getElementById(inviteId(channel))?.scrollIntoView({ behavior: 'smooth', block: 'center' })
}

interface ChannelInviteCardProps {
  channel: InvitedChannel
  title: ReactNode
  description: ReactNode
  /**
   * Left out where a tap could not help, as with a denied permission.
   */
  button?: { label: string; action: BusyAction }
}

function ChannelInviteCard({ channel, title, description, button }: ChannelInviteCardProps) {
  const Icon = CHANNEL_ICONS[channel]
  return (
    <Card id={inviteId(channel)} className="flex-row flex-wrap items-center px-4">
      <div className="flex min-w-0 grow-999 basis-72 gap-3">
        <IconCircle>
          <Icon />
        </IconCircle>
        <div className="min-w-0">
          <h2 className="text-headline">{title}</h2>
          <p className="text-body-sm text-ink-2">{description}</p>
        </div>
      </div>
      {button && (
        <ChannelActionButton variant="default" size="default" className="grow" action={button.action}>
          {button.label}
        </ChannelActionButton>
      )}
    </Card>
  )
}

interface ChannelInviteProps {
  channels: NotificationChannels
  /** The unconnected channel that the person last tapped. */
  neededChannel: InvitedChannel | undefined
  bale: BaleControls
  push: PushControls
}

/** One card at most: Bale comes first, unless the person has just asked for push. */
export function ChannelInvite({ channels, neededChannel, bale, push }: ChannelInviteProps) {
  // An account without push hides the card, whatever the device itself could do.
  const pushCard = channels.push.available ? push.cardState : 'hidden'
  // A wish for push counts only if there is a push card to show. Otherwise an unconnected Bale
  // keeps its place, so the tap does not leave the space empty.
  const pushIsWanted = neededChannel === 'push' && pushCard !== 'hidden'

  if (channels.bale.available && !channels.bale.connected && !pushIsWanted) {
    return (
      <ChannelInviteCard
        channel="bale"
        title={NOTIFICATIONS_COPY.baleCardTitle}
        description={NOTIFICATIONS_COPY.baleCardDescription}
        button={{ label: NOTIFICATIONS_COPY.baleConnect, action: bale.connect }}
      />
    )
  }
  // Besides ending the empty case, this narrows pushCard to the three keys of contents, which the
  // lookup below relies on.
  if (pushCard === 'hidden') return null

  // Once permission is denied a page cannot bring the prompt back, so that entry has text only.
  // The install guide has no waiting state of its own, hence the fixed busy: false.
  const contents = {
    default: {
      description: NOTIFICATIONS_COPY.pushCardDefault,
      button: { label: NOTIFICATIONS_COPY.pushEnable, action: push.enable },
    },
    ios: {
      description: NOTIFICATIONS_COPY.pushCardIos,
      button: { label: NOTIFICATIONS_COPY.pushInstallGuide, action: { busy: false, run: push.promptInstall } },
    },
    denied: { description: NOTIFICATIONS_COPY.pushCardDenied },
  }
  return <ChannelInviteCard channel="push" title={NOTIFICATIONS_COPY.pushCardTitle} {...contents[pushCard]} />
}
