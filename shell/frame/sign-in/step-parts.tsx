import { Button, type ButtonProps } from '@/kit/actions/button'
import { PageTitle, type PageTitleProps } from '@/kit/chrome/page-title'

/** What a standalone `PageHeader` draws, without the navigation catalog that it would bring into this page. */
export function StepTitle(props: PageTitleProps) {
  return <PageTitle className="items-center text-center" {...props} />
}

export function SubmitButton({ busy, disabled, children }: ButtonProps & { busy: boolean }) {
  return (
    <Button type="submit" size="lg" busy={busy} disabled={disabled} className="w-full">
      {children}
    </Button>
  )
}
