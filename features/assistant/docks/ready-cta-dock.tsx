import { useState } from 'react'
import { Button } from '@/kit/actions/button'
import type { CtaButton } from '../model/cta-part'

/** The button that ends the onboarding. It leaves the page, so it takes one press only. */
export function ReadyCtaDock({ button, onPress }: { button: CtaButton; onPress: (button: CtaButton) => void }) {
  const [isPressed, setIsPressed] = useState(false)

  function press() {
    setIsPressed(true)
    onPress(button)
  }

  return (
    <Button type="button" size="lg" busy={isPressed} className="h-12 w-full" onClick={press}>
      <span className="truncate">{button.labelFa}</span>
    </Button>
  )
}
