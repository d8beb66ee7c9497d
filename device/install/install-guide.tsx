import { Ellipsis, EllipsisVertical, Share } from 'lucide-react'
import { createElement, Fragment } from 'react'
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

const GUIDE_COPY = { title: 'نصب اپ ورلا', installed: 'نصب کردم', later: 'بعداً', cancel: 'انصراف' }

const SIGNS: Record<string, typeof Share> = { '⎋': Share, '⋯': Ellipsis, '⋮': EllipsisVertical }
const SIGN_OR_LABEL = /([⎋⋯⋮]|«[A-Za-z ]+»)/

function drawPiece(piece: string) {
  const Sign = SIGNS[piece]
  if (Sign) return <Sign aria-hidden className="inline size-5 align-middle text-info" />
  if (!SIGN_OR_LABEL.test(piece)) return piece
  return (
    <span className="whitespace-nowrap">
      «
      <bdi dir="ltr" className="font-semibold">
        {piece.slice(1, -1)}
      </bdi>
      »
    </span>
  )
}

/** Draws the browser's signs as its buttons look, and keeps its English labels whole and left to right. */
function Sentence({ text }: { text: string }) {
  return createElement(Fragment, null, ...text.split(SIGN_OR_LABEL).map(drawPiece))
}

export function InstallGuide({ open, onOpenChange }: OverlayProps) {
  const device = readInstallDevice()
  const instructions = installInstructionsOf(device)
  const link = useCopyPageLink()
  const close = () => onOpenChange(false)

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
