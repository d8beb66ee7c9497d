import { isDesktopApp } from '@/core/app-info'
import { lazyPart } from '@/core/lazy-part'

const DesktopRuntime = lazyPart(async () => (await import('./desktop/desktop-runtime')).DesktopRuntime)

/** What runs in the background when the desktop shell hosts the panel. */
export const DesktopRoot = () => isDesktopApp() && <DesktopRuntime />
