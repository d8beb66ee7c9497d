/*
 * Places a submit button in a sticky footer, preceded by its spacer; it takes no click handler, so
 * the surrounding form must handle the submit.
 */
import { Button, type ButtonProps } from '@/kit/actions/button'
import { StickyFooter, StickyFooterSpacer } from '@/kit/chrome/sticky-footer'

/** The one button that ends a form. */
export function SaveFooter(props: Pick<ButtonProps, 'busy' | 'disabled' | 'children'>) {
  return (
    <>
      <StickyFooterSpacer />
      <StickyFooter className="lg:justify-end">
        <Button type="submit" size="lg" {...props} />
      </StickyFooter>
    </>
  )
}
