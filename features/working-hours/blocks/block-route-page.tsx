/*
 * Reads the segments of the address and shows either the edit screen or an error page. An edit
 * address with a blank id gets the error title and no calendar button; other unknown addresses get
 * both the not-found title and the button.
 */
import { Link, useRouteParams, useRouter } from '@/core/router'
import { Button } from '@/kit/actions/button'
import { Alert } from '@/kit/feedback/alert'
import { FlowPage } from '@/shell/base/flow-page'
import { EDIT_BLOCK_COPY } from './block-copy'
import { EditBlockScreen } from './edit-block-page'

/** Gets every address under the blocks, of which only "{id}/edit" is a page. */
export function BlockRouteScreen() {
  const router = useRouter()
  // The slug may be missing, one string or a list; flattening makes them one shape.
  const [id = '', action, ...rest] = [useRouteParams().slug ?? []].flat()
  const isEdit = action === 'edit' && rest.length === 0
  if (isEdit && id.trim()) return <EditBlockScreen blockId={id} />

  return (
    <FlowPage title={isEdit ? EDIT_BLOCK_COPY.errorTitle : EDIT_BLOCK_COPY.notFoundTitle} onBack={router.back}>
      <Alert variant="destructive">{EDIT_BLOCK_COPY.badAddress}</Alert>
      {!isEdit && (
        <Button asChild>
          <Link href="/calendar">{EDIT_BLOCK_COPY.toCalendar}</Link>
        </Button>
      )}
    </FlowPage>
  )
}
