/*
 * Introduces a feature with a sample picture, a heading, a short list of benefits and an action.
 * Parts that are not given leave no empty wrapper behind. The sample may be made of real
 * components, since `inert` keeps focus and clicks out of it.
 */
import type { ComponentProps, ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'

/**
 * Further benefits are dropped silently: of five, the first three are shown, so the order matters.
 */
const MOST_BENEFITS = 3

interface FeatureIntroProps extends Omit<ComponentProps<'section'>, 'title' | 'children'> {
  /** A picture of the feature; it takes no input. */
  specimen?: ReactNode
  title: ReactNode
  /**
   * `text` is also the React key, so it must differ between the benefits shown.
   */
  benefits?: readonly { icon: ReactNode; text: string }[]
  action?: ReactNode
}

export function FeatureIntro({ specimen, title, benefits = [], action, className, ...props }: FeatureIntroProps) {
  return (
    <section data-slot="feature-intro" className={cn('flex flex-col gap-6', className)} {...props}>
      {specimen && (
        <div aria-hidden inert className="flex min-h-48 items-center justify-center rounded-card bg-sunken p-6">
          <div className="w-full max-w-72">{specimen}</div>
        </div>
      )}
      <h2 className="text-balance text-ink text-title-1">{title}</h2>
      {benefits.length > 0 && (
        <ul className="flex flex-col gap-4">
          {benefits.slice(0, MOST_BENEFITS).map(({ icon, text }) => (
            <li key={text} className="flex items-start gap-3 text-body text-ink">
              <span aria-hidden className="icons-5 flex h-lh shrink-0 items-center text-ink-2">
                {icon}
              </span>
              {text}
            </li>
          ))}
        </ul>
      )}
      {action && <div className="flex flex-col gap-2">{action}</div>}
    </section>
  )
}
