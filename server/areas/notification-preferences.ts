/*
 * Shows a member which notifications their role gets and over which channels, and stores what they
 * switch off. Limits come from the notification type and the role, choices from the store, and
 * itemOf joins the two for both routes. Only switched-off channels are stored, so a member without
 * a choice has everything on that the limits and connected channels allow.
 */
import { z } from 'zod'
import {
  channelsIn,
  NOTIFICATION_CHANNELS,
  type NotificationChannels,
  type NotificationPreferenceItem,
  type NotificationPreferences,
} from '@/features/notifications/notification-preferences'
import { ok, refuse } from '../platform/answers'
import { type Area, route, type WorkspaceContext } from '../platform/route'
import { carriersOf, NOTIFICATION_GROUPS, type NotificationType } from '../records/notification-types'
import { channelsOf, notificationChoices } from '../records/notifications'

const PREFERENCES_COPY = {
  unknownType: 'این اعلان برای شما فرستاده نمی‌شود.',
  locked: 'این راه دریافت برای این اعلان خاموش نمی‌شود.',
}

/**
 * Undefined until the member first makes a choice for this type in this workspace.
 */
const choiceOf = ({ store, workspace, member }: WorkspaceContext, typeKey: string) =>
  store.list(notificationChoices, { workspaceId: workspace.id, memberId: member.id, typeKey })[0]

/** Null for a type that the caller's role does not get. */
function itemOf(context: WorkspaceContext, channels: NotificationChannels, { roles, ...type }: NotificationType) {
  // The roles were split off in the parameters, so the limits of other roles do not reach the
  // answer.
  const limits = roles[context.member.role]
  if (!limits) return null
  const { locked = [], unavailable = [] } = limits
  const offChannels = choiceOf(context, type.typeKey)?.offChannels ?? []
  return {
    ...type,
    channels: carriersOf(channels, limits, offChannels),
    offChannels,
    lockedChannels: locked,
    unavailableChannels: unavailable,
  } satisfies NotificationPreferenceItem
}

export const notificationPreferencesArea: Area = {
  routes: [
    route('GET /notification-preferences', { need: 'member' }, (context) => {
      const channels = channelsOf(context.store, context.account, context.now)
      // A null item turns into an empty list, which flatMap drops; a group left with no items is
      // filtered out below.
      const groups = NOTIFICATION_GROUPS.map(({ types, ...group }) => ({
        ...group,
        items: types.flatMap((type) => itemOf(context, channels, type) ?? []),
      }))
      return ok({ channels, groups: groups.filter(({ items }) => items.length > 0) } satisfies NotificationPreferences)
    }),

    route(
      'PUT /notification-preferences/:typeKey',
      { need: 'member', body: z.object({ offChannels: z.array(z.enum(NOTIFICATION_CHANNELS)) }) },
      (context) => {
        const { store, workspace, account, member, now, params, body } = context
        const type = NOTIFICATION_GROUPS.flatMap(({ types }) => types).find(({ typeKey }) => typeKey === params.typeKey)
        const limits = type?.roles[member.role]
        // A type that the role does not get is answered like one that does not exist.
        if (!type || !limits) refuse(404, 'NOTIFICATION_TYPE_NOT_FOUND', PREFERENCES_COPY.unknownType)
        // One locked channel refuses the whole request, before anything is stored.
        if (limits.locked?.some((channel) => body.offChannels.includes(channel))) {
          refuse(422, 'NOTIFICATION_CHANNEL_LOCKED', PREFERENCES_COPY.locked)
        }
        // The earlier choice is spread in first, so its id makes this a replacement and not a
        // second row. The list is replaced whole: an empty one switches everything back on.
        store.put(notificationChoices, {
          ...choiceOf(context, type.typeKey),
          workspaceId: workspace.id,
          memberId: member.id,
          typeKey: type.typeKey,
          offChannels: channelsIn(body.offChannels),
        })
        return ok({ item: itemOf(context, channelsOf(store, account, now), type) })
      },
    ),
  ],
}
