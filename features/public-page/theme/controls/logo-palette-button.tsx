/*
 * Offers a button that applies a palette made from the logo, next to the logo's colours.
 */
import { WandSparkles } from 'lucide-react'
import { Button } from '@/kit/actions/button'
import { SwatchDot } from './swatches'

interface LogoPaletteButtonProps {
  label: string
  logoColors: string[]
  onClick: () => void
}

/**
 * Repeated colours are removed because each colour is also its dot's React key, which must be
 * unique.
 */
export const LogoPaletteButton = ({ label, logoColors, onClick }: LogoPaletteButtonProps) => (
  <div className="flex shrink-0 items-center gap-3">
    <Button variant="neutral" onClick={onClick}>
      <WandSparkles data-icon="inline-start" />
      {label}
    </Button>
    <span className="flex -space-x-1">
      {[...new Set(logoColors)].map((color) => (
        <SwatchDot key={color} fill={color} className="ring-2 ring-canvas" />
      ))}
    </span>
  </div>
)
