/*
 * Shows the booking policy in a read-only sheet. It prefers the structured preview, with chips,
 * rows with icons and the owner's note, and falls back to a plain list of lines when there is no
 * preview or it has no rows. Nothing is saved from here.
 */
import { Check, Clock, type LucideIcon, Phone, Undo2, Wallet } from 'lucide-react'
import { Badge } from '@/kit/marks/badge'
import { RuleSheet, type SheetState } from '@/shell/base/sheets/rule-sheet'
import type { PolicyPreview, PolicyRowKind } from '../booking-rules'
import { PREVIEW_COPY, RULE_DESCRIPTIONS, RULE_TITLES } from '../booking-rules-copy'

/**
 * The wide Record<string, …> type allows a lookup with a kind this code doesn't know, while
 * satisfies makes the compiler demand an icon for each PolicyRowKind. A new kind in that type
 * fails the type check until it gets an icon here.
 */
const ROW_ICONS: Record<string, LucideIcon> = {
  audience: Phone,
  approval: Check,
  notice: Clock,
  cancel: Undo2,
  deposit: Wallet,
} satisfies Record<PolicyRowKind, LucideIcon>

/**
 * There is nothing to save, so saving is left out and the sheet gets a constant false; a save that
 * runs elsewhere doesn't affect it.
 */
interface PreviewSheetProps extends Omit<SheetState, 'saving'> {
  lines: string[]
  /**
   * Null and an empty rows list are treated alike: both show lines instead.
   */
  preview: PolicyPreview | null
}

export function PreviewSheet({ open, onClose, lines, preview }: PreviewSheetProps) {
  return (
    <RuleSheet
      open={open}
      onClose={onClose}
      saving={false}
      title={RULE_TITLES.preview}
      description={RULE_DESCRIPTIONS.preview}
    >
      <div className="flex flex-col gap-4 rounded-card bg-surface p-5 text-body shadow-card">
        {preview?.rows.length ? (
          <StructuredPreview {...preview} />
        ) : (
          <ul className="flex list-disc flex-col gap-2 ps-5">
            {lines.map((line) => (
              <li key={line} dir="auto">
                {line}
              </li>
            ))}
          </ul>
        )}
      </div>
    </RuleSheet>
  )
}

/**
 * Chip labels and row texts double as React keys, so they have to be distinct within their list.
 * Chips and the note disappear when empty; rows isn't checked, as PreviewSheet renders this only
 * with at least one row.
 */
function StructuredPreview({ chips, rows, ownerNote }: PolicyPreview) {
  return (
    <>
      {chips.length > 0 && (
        <ul aria-label={PREVIEW_COPY.chips} className="flex flex-wrap gap-2">
          {chips.map(({ label }) => (
            <li key={label} className="flex">
              <Badge variant="secondary">{label}</Badge>
            </li>
          ))}
        </ul>
      )}
      <ul className="flex flex-col gap-4">
        {rows.map((row) => (
          <PreviewRow key={row.text} {...row} />
        ))}
      </ul>
      {ownerNote && (
        <div className="flex flex-col gap-1 border-t pt-4">
          <p className="text-caption text-ink-2">{PREVIEW_COPY.ownerNote}</p>
          <p dir="auto" className="wrap-break-word whitespace-pre-line">
            {ownerNote}
          </p>
        </div>
      )}
    </>
  )
}

function PreviewRow({ kind, text, details }: PolicyPreview['rows'][number]) {
  // Undefined at run time for an unknown kind. The row then keeps the empty icon column, so its
  // text still lines up with the others.
  const Icon = ROW_ICONS[kind]
  return (
    <li className="flex gap-3">
      <span className="flex h-lh w-5 shrink-0 items-center text-ink-2">{Icon && <Icon aria-hidden />}</span>
      <div className="min-w-0">
        <p className="font-medium">{text}</p>
        {details.map((detail) => (
          <p key={detail} className="text-body-sm text-ink-2">
            {detail}
          </p>
        ))}
      </div>
    </li>
  )
}
