import tailwindcss from '@tailwindcss/vite'
import react from '@vitejs/plugin-react'
import { type BuildEnvironmentOptions, defineConfig } from 'vite'
import { CHUNK_GROUPS } from './tooling/build/chunk-groups.ts'
import { eagerCompilePlugin } from './tooling/build/eager-compile-plugin.ts'
import { documentPlugin } from './tooling/document/document-plugin.ts'

const PANEL_BUILD: BuildEnvironmentOptions = {
  // A second stylesheet would be discovered only by running code, a round trip too late.
  cssCodeSplit: false,
  // The documents' preloads are a hint; a browser that does not know them still loads the page.
  modulePreload: { polyfill: false },
  rolldownOptions: { output: { codeSplitting: { groups: CHUNK_GROUPS } } },
}

/** The kit's sample page, for its browser tests. It is never part of the panel's build. */
const GALLERY_BUILD: BuildEnvironmentOptions = {
  outDir: '.cache/gallery',
  rolldownOptions: { input: 'gallery/index.html' },
}

export default defineConfig(({ mode }) => ({
  resolve: { alias: { '@': import.meta.dirname } },
  appType: 'mpa',
  plugins: [react(), tailwindcss(), documentPlugin(), eagerCompilePlugin()],
  build: mode === 'gallery' ? GALLERY_BUILD : PANEL_BUILD,
}))
