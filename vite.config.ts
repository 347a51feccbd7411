import { defineConfig } from 'vite';

export default defineConfig({
  base: './',
  publicDir: false,
  cacheDir: '.cache/vite',
  build: { assetsDir: 'js', chunkSizeWarningLimit: 2000, modulePreload: { polyfill: false } },
});
