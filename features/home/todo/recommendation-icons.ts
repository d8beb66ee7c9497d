/*
 * Picks the icon for a recommendation and draws the two marks that are made here. iconOf looks for
 * the kind first and falls back to the category, so a kind that is not in the table still gets an
 * icon.
 */
import {
  Bell,
  Calendar,
  ClipboardCheck,
  Clock,
  CreditCard,
  createLucideIcon,
  Gift,
  HandCoins,
  Image,
  Images,
  type LucideIcon,
  MapPin,
  Palette,
  Phone,
  Quote,
  Repeat2,
  Share2,
  Smartphone,
  Smile,
  Sparkles,
  Store,
  TextAlignEnd,
  UserPlus,
  Users,
  Wallet,
} from 'lucide-react'
import type { Recommendation } from '../recommendation'

/**
 * The flash is a line only 0.01 long: with lucide's round line ends it shows as a dot. The keys
 * are for React, which renders the shapes as a list.
 */
const InstagramMark = createLucideIcon('instagram-mark', [
  ['rect', { x: '3', y: '3', width: '18', height: '18', rx: '5', key: 'frame' }],
  ['circle', { cx: '12', cy: '12', r: '4', key: 'lens' }],
  ['path', { d: 'M17 7h.01', key: 'flash' }],
])

export const GuideIcon = createLucideIcon('guide-bubble', [
  ['path', { d: 'M12 5H6a3 3 0 0 0-3 3v13l4-3h10a3 3 0 0 0 3-3v-2', key: 'bubble' }],
  ['path', { d: 'M18.5 2.5Q19 5.5 22 6q-3 .5-3.5 3.5Q18 6.5 15 6q3-.5 3.5-3.5Z', key: 'sparkle' }],
])

/**
 * A Map finds only what was put in. A plain object would answer a kind such as constructor with an
 * inherited function, and the fallback would not be reached.
 */
const BY_KIND = new Map<string, LucideIcon>(
  Object.entries({
    wallet_low: Wallet,
    subscription_renew: Clock,
    payment_method: CreditCard,
    lapsed_regulars: Repeat2,
    free_slots_tomorrow: Calendar,
    reminders_off: Bell,
    customer_credit_expiring: Gift,
    staff_without_service: UserPlus,
    logo: Smile,
    hero_image: Image,
    gallery: Images,
    address: MapPin,
    contacts: Phone,
    about: TextAlignEnd,
    tagline: Quote,
    theme_unpublished: Palette,
    install_app: Smartphone,
    follow_instagram: InstagramMark,
    deposits_intro: HandCoins,
    record_payment: ClipboardCheck,
    share_link: Share2,
    customer_credit_intro: Gift,
    add_staff: UserPlus,
  }),
)

const BY_CATEGORY = { money: Wallet, growth: Users, page: Store, vorla: Sparkles }

/**
 * The kind logo gives Smile whatever its category; an unlisted kind in the category money gives
 * Wallet.
 */
export const iconOf = ({ kind, category }: Recommendation) => BY_KIND.get(kind) ?? BY_CATEGORY[category]
