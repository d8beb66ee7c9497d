/*
 * Shows the chip row for the current path, or nothing where that path hides its chips.
 */
import { usePath } from '@/core/router'
import { ChipRow, type ChipRowProps } from './chip-row'
import { hidesVorliPageChips, vorliPageContext } from './page-chips'

export function PageChipRow(props: ChipRowProps) {
  return hidesVorliPageChips(usePath()) ? null : <ChipRow builtInChips={vorliPageContext} {...props} />
}
