import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'

type PickValue = string | number | null

export interface ServicePick<Value extends PickValue> {
  title: string
  description?: string
  layout?: 'list' | 'grid'
  choices: { value: Value; label: string; description?: string }[]
  value: Value
  onPick: (value: Value) => void
}

/** Null is the choice that follows the workspace's rule. */
const tileValueOf = (value: PickValue) => String(value ?? 'rule')

function Tiles<Value extends PickValue>({ title, layout, choices, value, onPick }: ServicePick<Value>) {
  const pick = (tile: string) => {
    const picked = choices.find((choice) => tileValueOf(choice.value) === tile)
    if (picked) onPick(picked.value)
  }
  return (
    <ChoiceGroup aria-label={title} layout={layout} value={tileValueOf(value)} onPick={pick}>
      {choices.map((choice) => (
        <ChoiceTile
          key={tileValueOf(choice.value)}
          value={tileValueOf(choice.value)}
          label={choice.label}
          description={choice.description}
          className={layout === 'grid' ? 'gap-0 ps-3 pe-2' : undefined}
        />
      ))}
    </ChoiceGroup>
  )
}

export function ServicePickDialog<Value extends PickValue>({
  open,
  onOpenChange,
  ...pick
}: ServicePick<Value> & { open: boolean; onOpenChange: (open: boolean) => void }) {
  function pickAndClose(value: Value) {
    pick.onPick(value)
    onOpenChange(false)
  }

  return (
    <ResponsiveDialog open={open} onOpenChange={onOpenChange}>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{pick.title}</ResponsiveDialogTitle>
          {pick.description && <ResponsiveDialogDescription>{pick.description}</ResponsiveDialogDescription>}
        </ResponsiveDialogHeader>
        <Tiles {...pick} onPick={pickAndClose} />
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
