/*
 * Shows the chip row with built-in chips that depend on neither the path nor the viewer's access.
 */
import { CUSTOMERS_CHIPS } from '../model/customers-chips'
import { ChipRow, type ChipRowProps } from './chip-row'
import { offeredChips } from './offered-chips'

const customersChips = () => offeredChips(CUSTOMERS_CHIPS)

export const CustomersChipRow = (props: ChipRowProps) => <ChipRow builtInChips={customersChips} {...props} />
