/*
 * Shows the conversation list in a dialog whose open state belongs to the parent.
 */
import type { ComponentProps } from 'react'
import {
  ResponsiveDialog,
  ResponsiveDialogBody,
  ResponsiveDialogContent,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { AgentSessionsList } from '../thread/sessions-list'
import { SHELL_COPY } from './shell-copy'

/**
 * Derived from the list component, so a prop added there is accepted here and reaches it through
 * the rest props. Nothing here closes the dialog after a choice; the handlers passed in have to.
 */
interface SessionsDialogProps extends ComponentProps<typeof AgentSessionsList> {
  open: boolean
  onOpenChange: (open: boolean) => void
}

export function SessionsDialog({ open, onOpenChange, ...list }: SessionsDialogProps) {
  return (
    <ResponsiveDialog open={open} onOpenChange={onOpenChange}>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{SHELL_COPY.sessions}</ResponsiveDialogTitle>
        </ResponsiveDialogHeader>
        <ResponsiveDialogBody>
          <AgentSessionsList {...list} />
        </ResponsiveDialogBody>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
