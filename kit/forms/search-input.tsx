import { Search } from 'lucide-react'
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { InputGroup, InputGroupAddon, InputGroupInput } from './input-group'

/** The field above a list that narrows it. It shows no label, so it needs a spoken one. */
export function SearchInput({ className, ...props }: ComponentProps<'input'> & { 'aria-label': string }) {
  return (
    <InputGroup>
      <InputGroupAddon>
        <Search aria-hidden />
      </InputGroupAddon>
      <InputGroupInput
        type="search"
        enterKeyHint="search"
        autoComplete="off"
        className={cn('[&::-webkit-search-cancel-button]:grayscale', className)}
        {...props}
      />
    </InputGroup>
  )
}
