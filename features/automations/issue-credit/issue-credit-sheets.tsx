/*
 * All the bottom sheets in which the terms of a voucher are chosen, driven by one `shown` name so
 * that at most one is open. A pick is written to the draft through `change`, and a pick that needs
 * a further question opens the next sheet once the current one has closed. Sheets work with string
 * choices, where `OFF` stands for nothing chosen, while the draft holds numbers, ids and dates;
 * the helpers at the top and the inline handlers translate between the two.
 */
import { useState } from 'react'
import { addDays, startOfDay } from '@/core/dates/days'
import { tehranNow } from '@/core/dates/tehran'
import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import { decodeNumberChoice, encodeChoice, OFF } from '@/shell/base/sheets/choice'
import { TapSheet } from '@/shell/base/sheets/tap-sheet'
import { formatToman, PERSIAN_WEEKDAYS } from '../credit-labels'
import type { CreditApplyTarget } from '../customer-credit'
import { AllowedWeekdaysDialog } from './allowed-weekdays-dialog'
import { ISSUE_SHEET_COPY as COPY, ISSUE_COPY, TARGET_COPY } from './issue-credit-copy'
import type { IssueDraft } from './issue-credit-values'
import type { CreditCatalog } from './use-credit-catalog'

/**
 * These names double as option values: the conditions sheet casts its picked value straight to
 * `IssueSheet` and opens it.
 */
export type IssueSheet =
  | 'target'
  | 'targetService'
  | 'targetCategory'
  | 'cap'
  | 'expiry'
  | 'conditions'
  | 'minOrder'
  | 'reqService'
  | 'reqCategory'
  | 'weekdays'

/**
 * Amounts in toman, as `formatToman` labels them. Every cap has to stay at or above
 * `LEAST_AMOUNT`, or the sheet would offer a choice that `issueCreditSchema` rejects.
 */
const CAPS = [50_000, 100_000, 200_000, 500_000]
const MIN_ORDERS = [200_000, 500_000, 1_000_000]
/**
 * Days counted from today in Tehran, see `pickExpiry`.
 */
const EXPIRY_DAYS = [7, 30, 60, 90, 180]

/**
 * Puts the "none" option first and encodes each number as a string choice. `decodeNumberChoice`
 * undoes this on the way back, giving null for `OFF`, which the handlers turn into 0 or no date.
 */
const presets = (none: string, numbers: number[], labelOf: (value: number) => string) => [
  { value: OFF, label: none },
  ...numbers.map((value) => ({ value: encodeChoice(value), label: labelOf(value) })),
]

/**
 * The draft marks a missing id with an empty string and the sheets with `OFF`. This is the way
 * back from the `|| OFF` in the value props; without it `OFF` would be sent as if it were an id.
 */
const idOf = (choice: string) => (choice === OFF ? '' : choice)

interface IssueCreditSheetsProps {
  draft: IssueDraft
  catalog: CreditCatalog
  shown: IssueSheet | null
  onShow: (sheet: IssueSheet | null) => void
}

export function IssueCreditSheets({ draft: { values, change }, catalog, shown, onShow }: IssueCreditSheetsProps) {
  const { lookup, services, categories } = catalog
  // The draft keeps only the resulting date, so the picked preset is remembered here to mark its
  // option. It starts at `OFF`, in line with the default `expiresAt` of null.
  const [expiryPreset, setExpiryPreset] = useState(OFF)
  // Props shared by every sheet. Closing clears `shown` whichever sheet asks for it.
  const sheet = (name: IssueSheet) => ({ open: shown === name, onClose: () => onShow(null) })
  // Waits for the current sheet to close, because that sheet's own `onClose` sets `shown` to null
  // and could wipe out a name set right away.
  const showNext = (name: IssueSheet) => afterSheetClosed(() => onShow(name))

  // The target is saved before its service or category is known. If the second sheet is dismissed,
  // the draft keeps the target with whatever id it had, and an empty id is reported by
  // `issueCreditSchema` on submit.
  function pickTarget(applyTarget: CreditApplyTarget) {
    change({ applyTarget })
    if (applyTarget !== 'order') showNext(applyTarget === 'service' ? 'targetService' : 'targetCategory')
  }

  // Counts from the start of the day in Tehran, so the hour of picking plays no part: 7 days
  // picked at any time on the 18th gives the 25th. `OFF` decodes to null and clears the date.
  function pickExpiry(preset: string) {
    const days = decodeNumberChoice(preset)
    setExpiryPreset(preset)
    change({ expiresAt: days === null ? null : addDays(startOfDay(tehranNow()), days) })
  }

  // Each row shows the present choice and leads to its own sheet. A minimum of 0 means none, an id
  // the lookup cannot name reads as no condition, and an empty list of days joins to an empty
  // string, hence `||` and not `??` before `everyDay`. Days are stored as strings and become
  // indexes into `PERSIAN_WEEKDAYS`.
  const conditions: { value: IssueSheet; label: string; description: string }[] = [
    {
      value: 'minOrder',
      label: COPY.minOrder,
      description: values.minOrderAmount > 0 ? formatToman(values.minOrderAmount) : COPY.noMinimum,
    },
    {
      value: 'reqService',
      label: COPY.withService,
      description: lookup.serviceName(values.requiredServiceId) ?? ISSUE_COPY.noCondition,
    },
    {
      value: 'reqCategory',
      label: COPY.withCategory,
      description: lookup.categoryName(values.requiredCategoryId) ?? ISSUE_COPY.noCondition,
    },
    {
      value: 'weekdays',
      label: COPY.weekdays,
      description: values.allowedWeekdays.map((day) => PERSIAN_WEEKDAYS[Number(day)]).join('، ') || COPY.everyDay,
    },
  ]

  return (
    <>
      <TapSheet
        {...sheet('target')}
        title={COPY.target}
        description={COPY.targetHelp}
        options={Object.entries(TARGET_COPY).map(([value, texts]) => ({ value, ...texts }))}
        // The other two are never marked: a tap on the marked tile only closes, and their lists could not be reached.
        value={values.applyTarget === 'order' ? values.applyTarget : ''}
        onPick={(target) => pickTarget(target as CreditApplyTarget)}
      />
      <TapSheet
        {...sheet('targetService')}
        {...services}
        title={COPY.whichService}
        value={values.applyServiceId}
        onPick={(applyServiceId) => change({ applyServiceId })}
      />
      <TapSheet
        {...sheet('targetCategory')}
        {...categories}
        title={COPY.whichCategory}
        value={values.applyCategoryId}
        onPick={(applyCategoryId) => change({ applyCategoryId })}
      />
      <TapSheet
        {...sheet('cap')}
        title={ISSUE_COPY.cap}
        description={COPY.capHelp}
        layout="grid"
        options={presets(ISSUE_COPY.noCap, CAPS, formatToman)}
        value={encodeChoice(values.hasCap ? values.maxDiscount : null)}
        onPick={(cap) => change({ hasCap: cap !== OFF, maxDiscount: decodeNumberChoice(cap) ?? 0 })}
      />
      <TapSheet
        {...sheet('expiry')}
        title={ISSUE_COPY.expiry}
        description={COPY.expiryHelp}
        options={presets(ISSUE_COPY.noExpiry, EXPIRY_DAYS, COPY.inDays)}
        value={expiryPreset}
        onPick={pickExpiry}
      />
      <TapSheet
        {...sheet('conditions')}
        title={ISSUE_COPY.conditions}
        description={COPY.conditionsHelp}
        options={conditions}
        value=""
        onPick={(condition) => showNext(condition as IssueSheet)}
      />
      <TapSheet
        {...sheet('minOrder')}
        title={COPY.minOrder}
        options={presets(COPY.noMinimum, MIN_ORDERS, formatToman)}
        value={encodeChoice(values.minOrderAmount || null)}
        onPick={(minimum) => change({ minOrderAmount: decodeNumberChoice(minimum) ?? 0 })}
      />
      <TapSheet
        {...sheet('reqService')}
        title={COPY.withService}
        description={services.description}
        options={[{ value: OFF, label: COPY.anyService }, ...services.options]}
        value={values.requiredServiceId || OFF}
        onPick={(choice) => change({ requiredServiceId: idOf(choice) })}
      />
      <TapSheet
        {...sheet('reqCategory')}
        title={COPY.withCategory}
        description={categories.description}
        options={[{ value: OFF, label: COPY.anyCategory }, ...categories.options]}
        value={values.requiredCategoryId || OFF}
        onPick={(choice) => change({ requiredCategoryId: idOf(choice) })}
      />
      <AllowedWeekdaysDialog
        {...sheet('weekdays')}
        value={values.allowedWeekdays}
        onChange={(allowedWeekdays) => change({ allowedWeekdays })}
      />
    </>
  )
}
