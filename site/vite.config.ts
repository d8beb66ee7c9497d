// The public pages that the local server shows. They are no part of the panel's build.
import { join } from 'node:path'
import tailwindcss from '@tailwindcss/vite'
import react from '@vitejs/plugin-react'
import { defineConfig } from 'vite'

export default defineConfig({
  resolve: { alias: { '@': join(import.meta.dirname, '..') } },
  plugins: [react(), tailwindcss()],
  logLevel: 'warn',
  build: {
    outDir: '.cache/site',
    copyPublicDir: false,
    cssCodeSplit: false,
    reportCompressedSize: false,
    rolldownOptions: {
      input: 'site/main.tsx',
      // The server writes the document, and names the script and the stylesheet in it.
      output: {
        entryFileNames: 'site/page.js',
        chunkFileNames: 'site/[name].js',
        assetFileNames: ({ names }) => (names[0]?.endsWith('.css') ? 'site/page.css' : 'site/[name][extname]'),
      },
    },
  },
})
