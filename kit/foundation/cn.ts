import { type CxOptions, cx } from 'class-variance-authority'
import { createTailwindMerge } from 'tailwind-merge'
import { CLASS_GROUPS, OVERRIDDEN_GROUPS } from './class-groups'

const merge = createTailwindMerge(() => ({
  cacheSize: 500,
  theme: {},
  classGroups: CLASS_GROUPS,
  conflictingClassGroups: OVERRIDDEN_GROUPS,
  conflictingClassGroupModifiers: { 'font-size': ['leading'] },
  // Their place among a class's variants tells what they apply to.
  orderSensitiveModifiers: ['*', '**', 'after', 'before', 'file', 'marker', 'placeholder', 'selection'],
}))

/** Joins class names; of two that set the same property, the later one stays. */
export function cn(...parts: CxOptions) {
  return merge(cx(parts))
}
