/*
 * Looks up the icon of an automation group, falling back to the message square when the group is
 * null, missing or unknown.
 */
import { Bell, Calendar, Gift, Heart, type LucideIcon, MessageSquare } from 'lucide-react'
import type { AutomationGroup } from '../automation'

const GROUP_ICONS = new Map<unknown, LucideIcon>(
  Object.entries({
    appointment: Calendar,
    owner: Bell,
    care: Heart,
    credit: Gift,
  } satisfies Record<AutomationGroup, LucideIcon>),
)

export const getAutomationGroupIcon = (group?: string | null) => GROUP_ICONS.get(group) ?? MessageSquare
