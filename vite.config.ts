import tailwindcss from '@tailwindcss/vite'
import react from '@vitejs/plugin-react'
import { defineConfig } from 'vite'
import { CHUNK_GROUPS } from './tooling/build/chunk-groups.ts'
import { documentPlugin } from './tooling/document/document-plugin.ts'

// The mode "gallery" builds the kit's sample page for its browser tests; it is never part of the panel's build.
export default defineConfig(({ mode }) => ({
  resolve: { alias: { '@': import.meta.dirname } },
  appType: 'mpa',
  plugins: [react(), tailwindcss(), documentPlugin()],
  build:
    mode === 'gallery'
      ? { outDir: '.cache/gallery', rolldownOptions: { input: 'gallery/index.html' } }
      : { rolldownOptions: { output: { codeSplitting: { groups: CHUNK_GROUPS } } } },
}))
