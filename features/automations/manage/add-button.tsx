import { Plus } from 'lucide-react'
import { useRouter } from '@/core/router'
import { Button, type ButtonProps } from '@/kit/actions/button'

/** Opens a page of templates. A button and not a link, because staff see it disabled. */
export function AddButton({ href, children, ...props }: ButtonProps & { href: string }) {
  const router = useRouter()
  return (
    <Button onClick={() => router.push(href)} {...props}>
      <Plus data-icon="inline-start" />
      {children}
    </Button>
  )
}
