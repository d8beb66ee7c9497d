import { Button, type ButtonProps } from '@/kit/actions/button'
import { PageTitle, type PageTitleProps } from '@/kit/chrome/page-title'
import { Spinner } from '@/kit/feedback/spinner'

/** What a standalone `PageHeader` draws, without the navigation catalog that it would bring into this page. */
export function StepTitle(props: PageTitleProps) {
  return <PageTitle className="items-center text-center" {...props} />
}

export function SubmitButton({ busy, disabled, children }: ButtonProps & { busy: boolean }) {
  return (
    <Button type="submit" size="lg" disabled={busy || disabled} aria-busy={busy} className="w-full">
      {busy && <Spinner data-icon="inline-start" aria-hidden />}
      {children}
    </Button>
  )
}
