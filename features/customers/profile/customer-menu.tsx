/*
 * Puts a delete entry into the page header's menu and carries the deletion through. Choosing the
 * entry only opens a confirm sheet; confirming there starts the request. On success the customer
 * leaves the store, the sheet closes, and only then does the app go to the customer list. On
 * failure the profile stays where it is.
 */
import { Ellipsis, Trash2 } from 'lucide-react'
import { useState } from 'react'
import { takeFailure } from '@/core/api/handle-api-error'
import { logger } from '@/core/logger'
import { useRouter } from '@/core/router'
import { HeaderIconButton } from '@/kit/chrome/header-icon-button'
import { toast } from '@/kit/feedback/toast'
import { NamedSentence } from '@/kit/format/named-sentence'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import { DropdownMenu, DropdownMenuContent, DropdownMenuItem, DropdownMenuTrigger } from '@/kit/overlays/dropdown-menu'
import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import { PageHeaderActions } from '@/shell/base/page-header'
import type { Customer } from '../customer'
import { forgetCustomer } from '../customer-keys'
import { customersApi } from '../customers-api'
import { useCustomersStore } from '../customers-store'
import { DELETE_COPY, PROFILE_COPY } from './profile-copy'

/** The app header's menu of a profile, with the delete that it leads to. */
export function CustomerMenu({ workspaceId, customer }: { workspaceId: string; customer: Customer }) {
  const router = useRouter()
  const [isConfirming, setIsConfirming] = useState(false)

  async function deleteCustomer() {
    // The request is started once and its promise used twice: the toast follows it to tell the
    // user, and the `await` below decides whether the steps after it run.
    const deletion = customersApi.deleteCustomer(workspaceId, customer.id)
    toast.promise(deletion, {
      loading: DELETE_COPY.running,
      success: { message: DELETE_COPY.done, description: customer.fullName },
      error: DELETE_COPY.failed,
    })
    try {
      await deletion
    } catch (error) {
      // The toast already words the failure for the user, so this branch only takes the error and
      // logs it with its ids.
      takeFailure(error)
      logger.error(error, { context: 'handleDeleteCustomerProfile', workspaceId, customerId: customer.id })
      // Returning here keeps the customer in the store and skips the navigation, so a failed
      // delete can be tried again.
      return
    }
    // Runs only after the server has agreed, so the store need not be rolled back.
    useCustomersStore.getState().deleteCustomer(customer.id)
    setIsConfirming(false)
    // The navigation waits for the sheet that the line above closes. Inside, the move to the list
    // is asked for before the customer's data is forgotten, and nothing waits for the forgetting
    // to finish.
    afterSheetClosed(() => {
      router.push('/customers')
      void forgetCustomer(workspaceId, customer.id)
    })
  }

  return (
    <>
      <PageHeaderActions>
        <DropdownMenu>
          <DropdownMenuTrigger asChild>
            <HeaderIconButton aria-label={PROFILE_COPY.more}>
              <Ellipsis aria-hidden />
            </HeaderIconButton>
          </DropdownMenuTrigger>
          <DropdownMenuContent align="end">
            <DropdownMenuItem variant="destructive" onSelect={() => setIsConfirming(true)}>
              <Trash2 aria-hidden />
              {DELETE_COPY.action}
            </DropdownMenuItem>
          </DropdownMenuContent>
        </DropdownMenu>
      </PageHeaderActions>
      <ConfirmSheet
        destructive
        open={isConfirming}
        onOpenChange={setIsConfirming}
        title={<NamedSentence sentence={DELETE_COPY.question} name={customer.fullName} />}
        description={DELETE_COPY.consequence}
        confirmLabel={DELETE_COPY.action}
        onConfirm={deleteCustomer}
      />
    </>
  )
}
