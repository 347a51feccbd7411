import { defineConfig } from 'vite';

export default defineConfig({
  base: './',
  publicDir: false,
  cacheDir: '.cache/vite',
  build: {
    assetsDir: 'js',
    chunkSizeWarningLimit: 2000,
    // WebKit never asks again for a script that such a link has asked for and that got lost, not even after a reload.
    modulePreload: false,
  },
});
