/*
 * Turns an answer's call-to-action entries into links that look like buttons. They stand in a
 * column and go into a wrapping row once the container, not the window, is wide enough.
 */
import { ExternalLinkIcon } from 'lucide-react'
import { Link } from '@/core/router'
import { Button } from '@/kit/actions/button'
import type { CtaPart } from '../../model/cta-part'
import { NewTabLink } from '../new-tab-link'

export function CtaButtons({ cta }: { cta: CtaPart }) {
  return (
    <div data-slot="cta-buttons" className="@container w-full">
      <div className="flex @sm:flex-row flex-col @sm:flex-wrap @sm:justify-end gap-2">
        {cta.buttons.map(({ labelFa, href, variant, external }) => {
          // An external address gets NewTabLink and an icon, any other the router's Link. The key
          // joins variant and address, so one address may appear once in each variant.
          const Anchor = external ? NewTabLink : Link
          return (
            <Button
              key={`${variant}:${href}`}
              asChild
              variant={variant === 'primary' ? 'default' : 'outline'}
              className="max-w-full"
            >
              <Anchor href={href}>
                <span className="truncate">{labelFa}</span>
                {external && (
                  <ExternalLinkIcon aria-hidden data-icon="inline-end" className="size-4 rtl:-scale-x-100" />
                )}
              </Anchor>
            </Button>
          )
        })}
      </div>
    </div>
  )
}
