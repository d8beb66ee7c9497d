import { Ellipsis, EllipsisVertical, Share } from 'lucide-react'
import { createElement, Fragment } from 'react'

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
export function Sentence({ text }: { text: string }) {
  return createElement(Fragment, null, ...text.split(SIGN_OR_LABEL).map(drawPiece))
}
