/*
 * Draws the dialog that leads a person through installing by hand. Device and instructions are
 * worked out on each render, and the shape of the instructions, `steps` or `sentences`, decides
 * between a numbered list and paragraphs. In an in-app browser the goal changes: the title speaks
 * of getting out, and the main button copies the address instead of recording an installation.
 */
import { Button } from '@/kit/actions/button'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { NumberedSteps } from '@/kit/setup/numbered-steps'
import type { OverlayProps } from '@/shell/base/use-overlay-on-demand'
import { IN_APP_COPY } from '../in-app-browser'
import { readInstallDevice } from '../install-device'
import { COPY_LINK_LABELS, useCopyPageLink } from '../use-copy-page-link'
import { markPwaInstalled } from '../use-pwa-install'
import { installInstructionsOf } from './install-instructions'
import { Sentence } from './sentence'

const GUIDE_COPY = { title: 'نصب اپ ورلا', installed: 'نصب کردم', later: 'بعداً', cancel: 'انصراف' }

export function InstallGuide({ open, onOpenChange }: OverlayProps) {
  const device = readInstallDevice()
  const instructions = installInstructionsOf(device)
  // Called on every device because hooks cannot be conditional, though its state is shown only in
  // an in-app browser.
  const link = useCopyPageLink()
  // The parent owns `open`, so closing is a request to it.
  const close = () => onOpenChange(false)

  // Takes the user's word, as nothing here verifies the installation. The other ways of closing
  // the dialog set no mark.
  function finish() {
    markPwaInstalled()
    close()
  }

  return (
    <ResponsiveDialog open={open} onOpenChange={onOpenChange}>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{device.inApp ? IN_APP_COPY.open : GUIDE_COPY.title}</ResponsiveDialogTitle>
        </ResponsiveDialogHeader>
        {'steps' in instructions ? (
          <NumberedSteps>
            {instructions.steps.map((step) => (
              <Sentence key={step} text={step} />
            ))}
          </NumberedSteps>
        ) : (
          instructions.sentences.map((sentence) => (
            <p key={sentence} className="text-body">
              <Sentence text={sentence} />
            </p>
          ))
        )}
        <ResponsiveDialogFooter>
          <Button type="button" onClick={device.inApp ? link.copy : finish}>
            {device.inApp ? COPY_LINK_LABELS[link.state] : GUIDE_COPY.installed}
          </Button>
          <Button type="button" variant="neutral" onClick={close}>
            {device.inApp ? GUIDE_COPY.cancel : GUIDE_COPY.later}
          </Button>
        </ResponsiveDialogFooter>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
