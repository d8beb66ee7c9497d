import { type CxOptions, cx } from 'class-variance-authority'
import { extendTailwindMerge, validators } from 'tailwind-merge'

// Colours need no list: the merger takes every name it doesn't know for a colour, which is why the rest need one.
const merge = extendTailwindMerge<'icons' | 'nums'>({
  extend: {
    theme: {
      text: ['display', 'title-1', 'title-2', 'name', 'headline', 'body', 'body-sm', 'control', 'caption', 'micro'],
      radius: ['card', 'sheet'],
      shadow: ['card', 'overlay', 'fab'],
      container: ['app'],
      ease: ['standard'],
      animate: ['fade-in'],
    },
    classGroups: {
      duration: [{ duration: ['fast', 'base', 'slow'] }],
      'min-h': ['min-h-safe-screen'],
      pb: ['pb-safe'],
      icons: [{ icons: [validators.isNumber] }],
      nums: ['nums-price', 'nums-tabular'],
    },
  },
})

/** Joins class names; of two that set the same property, the later one stays. */
export function cn(...parts: CxOptions) {
  return merge(cx(parts))
}
