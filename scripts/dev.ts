/** Serves the sources as they are. A change in `src/` reloads the page; one in `content/` rebuilds it first. */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { createServer } from 'vite';
import { contentRoot, projectRoot, resourceRoot } from '#content/build/paths';
import { buildContent } from './run';
import { address, serve } from './serve';
import { versionListPath } from './site';

function rebuild(): void {
  buildContent();
  mkdirSync(resourceRoot, { recursive: true });
  writeFileSync(join(projectRoot, versionListPath), '{}');
}

rebuild();
const gameServer = `http://${address.host}:${await serve({ port: 0 })}`;
const vite = await createServer({
  server: {
    ...address,
    strictPort: true,
    watch: { ignored: ['**/{resource,dist,data,screens,.cache}/**'] },
    proxy: {
      '^/(index.php|api.php|patch)/': { target: gameServer },
      '^/$': { target: gameServer, ws: true, bypass: (request) => (request.headers.upgrade ? undefined : request.url) },
    },
  },
});
vite.watcher.on('change', (file) => {
  if (!file.startsWith(contentRoot)) return;
  rebuild();
  vite.ws.send({ type: 'full-reload' });
});
await vite.listen();
vite.printUrls();
