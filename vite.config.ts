import tailwindcss from '@tailwindcss/vite'
import react from '@vitejs/plugin-react'
import { defineConfig } from 'vite'

// The mode "gallery" builds the kit's sample page for its browser tests; it is never part of the panel's build.
export default defineConfig(({ mode }) => ({
  resolve: { alias: { '@': import.meta.dirname } },
  appType: 'mpa',
  plugins: [react(), tailwindcss()],
  build: mode === 'gallery' ? { outDir: '.cache/gallery', rolldownOptions: { input: 'gallery/index.html' } } : {},
}))
