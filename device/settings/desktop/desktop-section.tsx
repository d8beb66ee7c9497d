/*
 * Reads the desktop settings once and hands the same result to the four groups, so they share one
 * save and one busy mark. Placeholder bars stand in until the settings have arrived.
 */
import { Skeleton } from '@/kit/feedback/skeleton'
import { CallerIdGroup } from './caller-id-group'
import { ComputerGroup } from './computer-group'
import { PrinterGroup } from './printer-group'
import { SecondDisplayGroup } from './second-display-group'
import { useDesktopSettings } from './use-desktop-settings'

export function DesktopSection() {
  // Settings is taken out by itself because the check below narrows only this variable, and the
  // groups require it to be present.
  const { settings, ...computer } = useDesktopSettings()
  if (!settings) {
    return (
      <div aria-busy className="flex flex-col gap-3">
        {[1, 2, 3, 4].map((bar) => (
          <Skeleton key={bar} className="h-16" />
        ))}
      </div>
    )
  }

  return (
    <>
      <ComputerGroup settings={settings} {...computer} />
      <CallerIdGroup settings={settings} {...computer} />
      <PrinterGroup settings={settings} {...computer} />
      <SecondDisplayGroup settings={settings} {...computer} />
    </>
  )
}
