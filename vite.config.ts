import { defineConfig } from 'vite';

export default defineConfig({
  base: './',
  publicDir: false,
  cacheDir: '.cache/vite',
  build: {
    assetsDir: 'js',
    chunkSizeWarningLimit: 2000,
    // No preload links: if a script that such a link has requested gets lost, WebKit never requests it again, not even
    // after a reload.
    modulePreload: false,
  },
});
