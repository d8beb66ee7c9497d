/*
 * Finds the icon of a credit recipe by its key, with a gift for every key that is not listed, null
 * and undefined included.
 */
import { Cake, CalendarX, Coins, Gift, HeartHandshake, type LucideIcon, Ticket, UserPlus } from 'lucide-react'
import type { RecipeKey } from '../credit-recipes'

/**
 * `satisfies` turns a recipe key without an icon into a type error, while the `unknown` key type
 * lets any string be looked up.
 */
const RECIPE_ICONS = new Map<unknown, LucideIcon>(
  Object.entries({
    credit_cashback: Coins,
    credit_first_visit: UserPlus,
    credit_stamp_card: Ticket,
    credit_cancel_compensation: CalendarX,
    credit_birthday: Cake,
    credit_winback: HeartHandshake,
  } satisfies Record<RecipeKey, LucideIcon>),
)

export const getCreditRecipeIcon = (key?: string | null) => RECIPE_ICONS.get(key) ?? Gift
